using Engine.UI.Controls;
using GamePlay.Panel;

namespace Game.Tests.Worlds;

/// <summary>A quiet battle with its controls on the screen, and a finger for the buttons.</summary>
sealed class HudWorld : BattleWorld
{
    public HudWorld(string screen = "9:16") : base(screen: screen)
    {
        ShutLoot();
        Host.RunUntil(() => UIManager.Instance.IsPanelOpen<UIBattlePanel>(), 10);
    }

    public static UIBattlePanel Hud => UIManager.Instance.GetOpenPanel<UIBattlePanel>()!;

    /// <summary>The buttons of an open panel that can be used now, below one of its parts if wanted.</summary>
    public static List<Button> Buttons<T>(string part = "") where T : UIPanelBase
    {
        SceneObject panel = UIManager.Instance.GetOpenPanel<T>()!.PanelObj!;
        List<Button> buttons = [];
        (part == "" ? panel : panel.FindBelow(part)!).GetAllBelow(buttons);
        return buttons.FindAll(button => button.Interactable);
    }

    public static void Tap<T>(string button) where T : UIPanelBase => Assert.Single(Buttons<T>(button)).Click();

    /// <summary>Its pictures are there, so that a finger or a key can press the button.</summary>
    public static bool IsInReach<T>(string button) where T : UIPanelBase =>
        UIManager.Instance.GetOpenPanel<T>()?.PanelObj!.FindBelow(button) is { IsActive: true } found && Engine.UI.Events.PointerEvents.Reaches(found);

    /// <summary>Puts things into the bag as if they had been picked up.</summary>
    public static void Carry(params int[] items)
    {
        foreach (int id in items)
        {
            Hero.bagState.MoneyPlaceFlyToBag(ConfigData.BattleMoney.Get(id)!);
            Hero.bagState.AddMoney(id, 1, false);
        }
    }
}
