using ConfigData;
using Engine.Tweens;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The keys that the hero holds. A key is shown to him before it goes into the row, and counts from then on.</summary>
public sealed class UIBattleKeyRoot : UIItemBase
{
    const float leftPadding = 50, spacing = 100;

    /// <summary>How far a found key rises, in world units of the screens: over the bar of the hero, who goes on fighting.</summary>
    const float Rise = 4;
    const float RiseSeconds = 0.7f, StaySeconds = 0.8f;
    const float RowScale = 0.6f;

    /// <summary>The keys in the row, and behind them those that still come.</summary>
    readonly List<HeldKey> keys = [];
    readonly List<UIImageItem> cacheList = [];
    [Child] UIItemGroupLogic<UIImageItem> goKeyGroup = null!;

    public UIRect Row => goKeyGroup.RectTrans!;

    public void AddKey(int itemId)
    {
        UIImageItem icon = TakeIcon();
        HeldKey key = new(icon, itemId);
        keys.Add(key);
        BattleMoney.Data row = BattleMoney.Get(itemId)!;
        icon.SetImage(row.Icon, true);

        PlayerCharState player = BattleManager.Instance.units.GetPlayerChar()!;
        SceneObject thing = icon.ItemObj!;
        Tween.Kill(thing);
        thing.LocalAngle = row.Rotate;
        thing.LocalScale = new(row.Scale);
        ShowOver(0);
        Tween.Scale(thing, row.Scale * 1.2f, RiseSeconds);
        Tween.Sequence(thing)
            .Then(Tween.Value(thing, 0, Rise, RiseSeconds, ShowOver))
            .Then(Tween.Value(thing, Rise, Rise, StaySeconds, ShowOver))
            .OnComplete(() => MoveIntoRow(key, player.bagState));

        // The hero may climb meanwhile, or leave the battle.
        void ShowOver(float height)
        {
            if (!player.isReleased) thing.Position = ScreenSign.OfFind(player) + new Vector2(0, height);
        }
    }

    /// <summary>Lets a key fly to a lock on the map.</summary>
    /// <param name="itemId">The key.</param>
    /// <param name="toPos">The lock.</param>
    /// <param name="callback">Opens it.</param>
    public void UseKey(int itemId, Vector2 toPos, Action callback)
    {
        int index = keys.FindIndex(key => key.ItemId == itemId);
        if (index < 0)
        {
            // The key has been paid: the door must open all the same.
            DLog.LogError($"当前不存在钥匙[{itemId}] 无法飞出开门");
            callback();
            return;
        }
        UIImageItem icon = keys[index].Icon;
        BattleMoney.Data row = BattleMoney.Get(itemId)!;
        Vector2 pixel = UIRoot.Instance.uiCamera.WorldToScreen(icon.ItemObj!.Position);
        MapObj.AddFlyMoney(new()
        {
            iconPath = row.Icon!,
            fromPos = BattleManager.Instance.sceneCamera.ScreenToWorld(pixel),
            toPos = toPos,
            scaleStart = RowScale,
            scaleEnd = row.Scale,
            rotate = row.Rotate,
            duration = 0.5f,
            callback = callback,
        });
        icon.SetActive(false);
        keys.RemoveAt(index);
        cacheList.Add(icon);
        for (int i = index; i < keys.Count; i++)
            if (keys[i].IsInRow) keys[i].GlideTo(i, 0.3f);
    }

    UIImageItem TakeIcon()
    {
        if (cacheList.Count == 0) return goKeyGroup.AddItem();
        UIImageItem icon = cacheList[0];
        cacheList.RemoveAt(0);
        icon.SetActive(true);
        return icon;
    }

    void MoveIntoRow(HeldKey key, IBagState bag)
    {
        Tween.Scale(key.Icon.ItemObj!, RowScale, 0.5f).OnComplete(() => bag.AddMoney(key.ItemId, 1, true));
        key.GlideTo(keys.IndexOf(key), 0.5f);
    }

    sealed class HeldKey(UIImageItem icon, int itemId)
    {
        Tween glide;

        public UIImageItem Icon => icon;
        public int ItemId => itemId;

        /// <summary>False while it is shown to the player.</summary>
        public bool IsInRow { get; private set; }

        /// <summary>Sends the key to its place in the row. That may change while it is on its way: then it goes to the new one.</summary>
        public void GlideTo(int place, float seconds)
        {
            glide.Kill();
            glide = Tween.MoveAnchored(icon.RectTrans, new(leftPadding + place * spacing, 0), seconds);
            IsInRow = true;
        }
    }
}
