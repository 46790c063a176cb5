using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class BarTests
{
    [Fact]
    public void Bars_show_losses_and_go_when_all_is_well()
    {
        using ShootingRange range = new();
        PlayerCharState hero = BattleWorld.Hero;
        HpBar bar = hero.hpBar!;
        Assert.False(bar.goRoleBar.IsOn);

        hero.ModResource(new(-500, 0));
        Assert.True(bar.goRoleBar.IsOn);
        Assert.Equal(1, Shown());
        // The battle may stand still meanwhile.
        BattleWorld.Battle.Pause();
        range.Host.Run(0.3);
        Assert.Equal(0.75f, Shown(), 0.001f);
        Assert.True(bar.spriteRoleHpBack.Material!.GetFloat("_FillAmount") > 0.76f);
        range.Host.Run(0.4);
        Assert.Equal(0.75f, bar.spriteRoleHpBack.Material.GetFloat("_FillAmount"), 0.001f);
        BattleWorld.Battle.Resume();

        hero.ModResource(new(500, 0));
        range.Host.Run(0.4);
        Assert.True(bar.goRoleBar.IsOn);
        range.Host.Run(0.2);
        Assert.False(bar.goRoleBar.IsOn);

        float Shown() => bar.spriteRoleHp.Material!.GetFloat("_FillAmount");
    }
}
