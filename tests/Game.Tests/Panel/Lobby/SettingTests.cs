using Engine.Audio;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class SettingTests : PanelWorld
{
    [Theory]
    [InlineData("btnSound", true, false, false)]
    [InlineData("btnMusic", false, true, false)]
    [InlineData("btnVibrate", false, false, true)]
    public void A_switch_silences_what_it_names_also_after_the_next_start(string button, bool sounds, bool music, bool shaking)
    {
        Assert.Equal((false, false, false), Silent());
        Switch(button);
        Assert.Equal((sounds, music, shaking), Silent());
        Restart();
        Assert.Equal((sounds, music, shaking), Silent());
        Switch(button);
        Assert.Equal((false, false, false), Silent());
    }

    [Fact]
    public void Who_is_signed_in_while_he_looks_sees_his_account()
    {
        FakeCloud account = new() { UserId = null };
        ServiceLocator.Register<IAccountService>(account);
        Panels.OpenPanelSync<UISetting>();
        (account.UserId, account.IsPlatformLinked) = ("nova", true);
        MessageCenter.Broadcast(MessageConst.UserIdChanged, MessageCenter.NoArgs);
        Assert.Equal(("nova", true, false), (TextOf<UISetting>("txt_pid"), Part<UISetting>("btnLogout").IsActive, Part<UISetting>("btnBindGoogle").IsActive));
    }

    [Fact]
    public void The_languages_take_the_place_of_the_settings()
    {
        Panels.OpenPanelSync<UISetting>();
        Press<UISetting>("btnLanguage");
        Game.Host.Run(0.5);
        Assert.Equal((true, false), (Panels.IsPanelOpen<UILanguagePanel>(), Part<UISetting>("window").IsActive));
        // A tip that leaves meanwhile changes nothing.
        UITip.Show("");
        Game.Host.Run(3);
        Assert.False(Part<UISetting>("window").IsActive);
        Press<UILanguagePanel>("btn_en");
        Assert.Equal((false, true), (Panels.IsPanelOpen<UILanguagePanel>(), Part<UISetting>("window").IsActive));
    }

    void Switch(string button)
    {
        Panels.OpenPanelSync<UISetting>();
        Press<UISetting>(button);
    }

    static (bool Sounds, bool Music, bool Shaking) Silent() =>
        (AudioMgr.Instance.Owner.FindBelow("Sound3D_0")!.Get<AudioSource>()!.Mute, AudioMgr.Instance.Get<AudioSource>()!.Mute, AudioMgr.Instance.IsVibrateMuted);
}
