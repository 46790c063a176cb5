using Engine.Input;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Events;
using GamePlay.Panel;

namespace Game.Tests.Guide;

/// <summary>The lobby of somebody who does what its tutorials ask for, by taps alone.</summary>
public abstract class LessonWorld : PanelWorld
{
    /// <summary>Gives the player a level, with its news read.</summary>
    protected void Reach(int level)
    {
        AccountManager.Instance.PlayerLv = level;
        AccountManager.Instance.PlayerShowLvUp = false;
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
        Game.Host.Run(2);
        Panels.ClosePanel<UILevelUp>();
        Game.Host.Run(0.5);
        // What the lobby offers by itself can wait; one offer may follow another.
        for (int i = 0; i < 5 && !Panels.IsForeFrontPanel(typeof(UIMain)); i++)
        {
            Device.KeyDown(Key.Escape);
            Device.KeyUp(Key.Escape);
            Game.Host.Run(0.5);
        }
    }

    /// <summary>Everything but the shown button is out of reach.</summary>
    protected void Touch<T>(string name) where T : UIPanelBase => Touch(() => Part<T>(name).Rect!);

    protected void Touch<T>(int guideTarget) where T : UIPanelBase => Touch(() => Panels.GetOpenPanel<T>()!.GetGuideTarget(guideTarget)!);

    void Touch(Func<UIRect> find)
    {
        Game.Host.Run(1.2);
        UIRect target = find();
        SceneObject hit = HitTest.Find(UIRoot.Instance.uiCamera.WorldToScreen(target.Owner.FromLocal((target.Min + target.Max) / 2)))!.Owner;
        Assert.Equal(target.Owner, hit.GetAbove<Button>()!.Owner);
        target.Owner.Get<Button>()!.Click();
        Game.Host.Run(0.3);
    }
}
