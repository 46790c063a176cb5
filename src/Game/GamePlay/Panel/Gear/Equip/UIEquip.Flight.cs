using ConfigData;
using Engine.Drawing;
using Engine.UI;

namespace GamePlay.Panel;

// Stones on their way from the list to a socket. Each arrives exactly once, at the latest when the screen closes.
public sealed partial class UIEquip
{
    const string FlyEffect = "Assets/Bundles/Prefabs/UI/Common/stone.prefab";

    readonly List<Action> inFlight = [];

    /// <summary>Lets a stone fly from its cell to a socket of its part.</summary>
    public void FlyStone(Stone.Data stone, int index, Action completion)
    {
        inFlight.Add(completion);
        UIRect target = Array.Find(equipDressed, slot => slot.part == stone.Part)!.slots[index].RectTrans;
        ResourceManager.Instance.LoadAsset<Sprite>(Quality.Get(stone.Quality)!.StoneIcon!, sprite =>
        {
            if (sprite == null || Utils.PlayLinerFlyStoneAnim(FlyEffect, sprite, StartOf(stone.Id), target, RectTrans, () => Land(completion)) is not { } icon)
            {
                Land(completion);
                return;
            }
            Color color = UIStoneDetail.StoneBGColorConfig[stone.Quality];
            icon.Children[0].Get<ParticleSystem>()!.Colors = [color, color];
        });
    }

    /// <summary>The stone's cell, or the screen's middle when it isn't in sight.</summary>
    Vector2 StartOf(int id)
    {
        if (stoneGridList.Comp.ShownCell(Math.Max(0, stones.FindLastIndex(stone => stone.id == id))) is not { } cell) return Vector2.Zero;
        Vector4 area = cell.Owner.Rect!.BoundsIn(uiObj!);
        return new((area.X + area.Z) / 2, (area.Y + area.W) / 2);
    }

    void Land(Action completion)
    {
        if (!inFlight.Remove(completion)) return;
        AudioMgr.Instance.PlaySound("ui_gem");
        completion();
    }

    void LandAll()
    {
        while (inFlight.Count > 0) Land(inFlight[0]);
    }
}
