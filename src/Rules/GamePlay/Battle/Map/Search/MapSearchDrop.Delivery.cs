using Engine.Tweens;

namespace GamePlay.Battle;

// Where loot goes once it has been taken.
public partial class MapSearchDrop
{
    const float ArriveDistance = 0.2f;
    protected const float HopSeconds = 0.1f;

    /// <summary>The distance within which a hero takes further cards with the one that he touches.</summary>
    const float CardReach = 4;

    /// <summary>Lets loot of the player's fly to where he has it counted: the thing, how much of it, and where it lay. False when nobody looks.</summary>
    public static Func<int, int, Vector2, bool>? Flight { get; set; }

    /// <summary>The player has found something that belongs to a locked door, and it is brought there.</summary>
    public static event Action<int>? HandInFound;

    /// <summary>The thing flies to a hero.</summary>
    public bool IsTaken => homing != EHoming.None;

    bool IsCard => config is { Type: EBattleMoneyType.Skill };

    /// <summary>The thing is the hero's, not an opponent's.</summary>
    bool IsOwn => caster is null or { isMainPlayer: true };

    public void GetItem()
    {
        player ??= battleManager.inBattle ? battleManager.units.GetPlayerChar() : null;
        if (player == null)
        {
            Remove();
            return;
        }
        if (MapObj.Instance.IsMoneyWaitHandIn(ItemId))
        {
            HandInFound?.Invoke(ItemId);
            Remove();
            return;
        }
        if (config.FlyTo == EBattleMoneyFlyTo.Player)
        {
            Hop(player);
            return;
        }
        if (config.FlyTo == EBattleMoneyFlyTo.Bag && !PutInBag(player)) return;
        // What takes room is for whoever picks it up, all else for the one to whom it belongs.
        UnitState taker = config.FlyTo == EBattleMoneyFlyTo.Bag ? player : IsOwn ? battleManager.units.GetPlayerChar()! : caster!;
        if (!taker.isMainPlayer || Flight?.Invoke(ItemId, itemCount, transDrop.Position) != true) taker.bagState.AddMoney(ItemId, itemCount, true);
        Remove();
    }

    /// <returns>Whether there was room for it.</returns>
    bool PutInBag(PlayerCharState hero)
    {
        if (hero.bagState.CheckCanPlace(config.Width, config.Height))
        {
            hero.bagState.MoneyPlaceFlyToBag(config);
            return true;
        }
        // An opponent just walks on.
        if (!hero.isMainPlayer) return false;
        noPickUp = isBagFull = true;
        MessageCenter.Broadcast(MessageConst.BagFullStart, MessageCenter.NoArgs);
        return false;
    }

    /// <summary>Lets the thing jump a little before it follows the hero.</summary>
    void Hop(PlayerCharState hero)
    {
        (player, homing) = (hero, EHoming.Hops);
        isAnim = true;
        mCollider.Enabled = false;
        ShowQuality(EQuality.S);
        Tween.Move(Owner, Owner.Position + HopWay(), HopSeconds).OnComplete(startHoming);
    }

    protected static Vector2 HopWay() => new(Dice.Play.Float(-0.6f, 0.6f), Dice.Play.Float(-0.2f, 0.6f));

    /// <summary>Brings the thing a step nearer to a hero, faster than he runs. True when it is there.</summary>
    protected bool Approach(PlayerCharState hero, float deltaTime)
    {
        Vector2 way = hero.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY) - Owner.Position;
        float distance = way.Length(), step = 2 * hero.RealSpeed * deltaTime;
        if (distance <= ArriveDistance) return true;
        Owner.Position += way * MathF.Min(1, step / distance);
        return false;
    }

    void FlyToPlayer(float deltaTime)
    {
        if (Approach(player!, deltaTime)) homing = EHoming.IsThere;
        if (IsCard)
        {
            CountCards(player!);
            return;
        }
        if (homing != EHoming.IsThere) return;
        if (config.Type == EBattleMoneyType.Recovery)
        {
            AudioMgr.Instance.PlaySound3D("skill_zhiliao", player!.GetPosition());
            player.ModResource(new((int)MathF.Ceiling(config.Recovery * player.chaProp.hp), 0));
        }
        else
        {
            player!.bagState.AddMoney(ItemId, itemCount, true);
        }
        Remove();
    }

    /// <summary>
    /// Gives a hero his cards. Whoever takes one takes all around him, also those that still fall. They count once the last one is there, or the
    /// battle would flash up between two choices.
    /// </summary>
    static void CountCards(PlayerCharState hero)
    {
        List<MapSearchDrop> cards = FindCards(hero);
        foreach (MapSearchDrop card in cards)
            if (!card.isAnim) card.Hop(hero);
        if (cards.Exists(static card => card.homing != EHoming.IsThere)) return;
        foreach (MapSearchDrop card in cards)
        {
            card.Remove();
            hero.bagState.AddMoney(card.ItemId, card.itemCount, true);
        }
    }

    /// <summary>The cards that a hero has taken, and all others that he may take with them.</summary>
    static List<MapSearchDrop> FindCards(PlayerCharState hero)
    {
        Vector2 middle = hero.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY);
        MapRoom? room = MapObj.GetRoom(middle);
        return [.. MapObj.Instance.Drops.Where(drop => drop.IsCard && IsHis(drop))];

        bool IsHis(MapSearchDrop card) => card.IsTaken ? card.player == hero : !card.noPickUp && IsNear(card.transDrop.Position);
        bool IsNear(Vector2 place) => Vector2.Distance(place, middle) < CardReach && MapObj.GetRoom(place) == room;
    }
}
