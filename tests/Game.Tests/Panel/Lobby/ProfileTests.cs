using ConfigData;
using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class ProfileTests : PanelWorld
{
    static AccountManager Account => AccountManager.Instance;
    static InputField NameField => Part<UIAvatar>("inputName").Get<InputField>()!;

    public ProfileTests() : base(2)
    {
        Press<UIMain>("btnAvatar");
        Assert.True(Panels.IsPanelOpen<UIAvatar>());
    }

    [Fact]
    public void A_chosen_head_and_frame_show_in_the_lobby_at_once()
    {
        Assert.Equal((true, false, false), Choice());
        Touch(2);
        Assert.Equal((false, true, false), Choice());
        Press<UIAvatar>("goUse");
        Assert.Equal((true, false, false), Choice());
        Part<UIAvatar>("switchBtns").Get<UISwitch>()!.OnSelect(1, false);
        Touch(4);
        Press<UIAvatar>("goUse");
        Assert.Equal((2, 4), (Account.UserHeadId, Account.UserFrameId));
        Assert.Equal("2", Shown("imgHead"));
        Assert.Equal("4", Shown("imgFrame"));
        Assert.Empty(Game.Errors);

        static string Shown(string part) => Path.GetFileNameWithoutExtension(Part<UIMain>(part).Get<Image>()!.Sprite!.Name);
    }

    [Fact]
    public void A_locked_head_says_what_it_asks_for()
    {
        Touch(6);
        Assert.Equal((false, false, true), Choice());
        Assert.Equal(Utils.FormatLanguage("AvatarChapter", 1, 2, ""), TextOf<UIAvatar>("txtLock"));
        Assert.False(Account.GetHeadRedViewed(6));
    }

    [Fact]
    public void A_head_and_a_frame_that_came_with_an_update_shut_nobody_out_of_his_profile()
    {
        Panels.ClosePanel<UIAvatar>();
        (Account.UserHeadId, Account.UserFrameId) = (99, 99);
        Press<UIMain>("btnAvatar");
        Assert.Equal((false, true, false), Choice());
        Part<UIAvatar>("switchBtns").Get<UISwitch>()!.OnSelect(1, false);
        Touch(4);
        Press<UIAvatar>("goUse");
        Assert.Equal((99, 4), (Account.UserHeadId, Account.UserFrameId));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void The_red_mark_goes_with_the_first_look()
    {
        int[] open = [.. AvatarHead.Keys.Where(static id => UIAvatar.CheckUnlock(AvatarHead.Get(id)!.Condition, AvatarHead.Get(id)!.Param).unlocked)];
        Assert.Equal([1, 2, 3, 4, 5], open);
        foreach (int head in open)
        {
            Assert.True(Part<UIAvatar>("redHead").IsActive);
            Touch(head);
        }
        Assert.False(Part<UIAvatar>("redHead").IsActive);
        Assert.True(Part<UIAvatar>("redFrame").IsActive);
    }

    [Theory]
    [InlineData("Nova", "Nova")]
    [InlineData("  Old Ben ", "Old Ben")]
    [InlineData("Al", null)]
    [InlineData("     ", null)]
    public void A_name_needs_three_characters(string written, string? taken)
    {
        string before = Account.UserName!;
        NameField.Focus();
        NameField.Text = written;
        NameField.End();
        Assert.Equal(taken ?? before, Account.UserName);
        Assert.Equal(taken ?? before, NameField.Text);
        Assert.Equal(taken ?? before, Part<UIMain>("goTop").FindBelow("txtName")!.Get<Text>()!.Content);
        Assert.Equal(taken == null, Panels.IsPanelOpen<UITip>());
    }

    [Theory]
    [InlineData("1", null, true, 1, 1)]
    [InlineData("2,3", "3001,3002", false, 2, 3)]
    [InlineData("2,2", "3001,,3002", true, 2, 2)]
    [InlineData("2,1", "", false, 0, 1)]
    [InlineData("3", null, false, 0, 1)]
    [InlineData("4", null, true, 1, 1)]
    [InlineData("8,1", null, true, 1, 1)]
    [InlineData("8,2", null, false, 1, 2)]
    [InlineData("9,5", null, true, 5, 5)]
    [InlineData("9,7", null, false, 5, 7)]
    [InlineData("10,100", null, false, 40, 100)]
    [InlineData("11,5", null, false, 3, 5)]
    [InlineData("12,1", null, false, 0, 1)]
    [InlineData("99", null, false, 0, 1)]
    public void Heads_ask_for_what_the_player_has_done(string condition, string? param, bool unlocked, int current, int target)
    {
        ChapterManager.Instance.AddBossKillCount("3001");
        ChapterManager.Instance.AddBossKillCount("3002");
        ChapterManager.Instance.EnemyKillCount = 40;
        Account.PlayDays = 5;
        RewardVideoManager.Instance.ViewVideoCount = 3;
        PurchaseManager.Instance.Cards[EPrivilegeCardType.LifeTimeDiscount] = new();
        Assert.Equal(new(unlocked, current, target), UIAvatar.CheckUnlock([.. condition.Split(',').Select(int.Parse)], param));
    }

    /// <summary>The game makes up a name for each new player. Nineteen of twenty are narrower than this one.</summary>
    [Fact]
    public void A_new_player_reads_his_whole_name_in_the_lobby()
    {
        Text name = Part<UIMain>("goTop").FindBelow("txtName")!.Get<Text>()!;
        name.Content = "PlayerGNQ8DU";
        Assert.InRange(name.Measure().X * name.ShownSize / name.Size, 0, name.Owner.Rect!.Size.X);
    }

    /// <summary>Touches the cell with a head or frame.</summary>
    static void Touch(int id)
    {
        Engine.UI.Lists.GridView grid = Part<UIAvatar>("chooseLoopView").Get<Engine.UI.Lists.GridView>()!;
        grid.ShownCell(id - 1)!.Owner.FindBelow("btnClick")!.Get<MButton>()!.Click();
    }

    /// <summary>What stands below the choice: in use, a button, or what is asked for.</summary>
    static (bool Used, bool Use, bool Lock) Choice() => (Part<UIAvatar>("goUsed").IsActive, Part<UIAvatar>("goUse").IsActive, Part<UIAvatar>("goCondition").IsActive);
}
