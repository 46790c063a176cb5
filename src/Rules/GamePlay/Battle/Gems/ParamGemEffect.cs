namespace GamePlay.Battle;

/// <summary>A gem effect with parameters, those of all its rows together. It hears the bus until the battle ends.</summary>
public abstract class ParamGemEffect<TData> : GemEffect where TData : struct
{
    readonly List<(int Id, GlobalReceiver Receiver)> subscriptions = [];

    protected TData data;
    protected UnitState owner = null!;

    public override void OnCreate(GemEffectCreateData createData) => owner = createData.owner;

    public override void Destroy()
    {
        foreach ((int id, GlobalReceiver receiver) in subscriptions) MessageCenter.UnRegister(id, receiver);
        subscriptions.Clear();
    }

    public override void AddEffect(string? strParam, UnitState owner) => data = Params.Add(data, SimpleJsonParser.Deserialize<TData>(strParam));

    protected void Subscribe(int messageId, GlobalReceiver receiver)
    {
        MessageCenter.Register(messageId, receiver);
        subscriptions.Add((messageId, receiver));
    }

    /// <summary>Hears of every hit, at one of the moments at which its damage can still be changed.</summary>
    protected void OnDamage(int messageId, Action<DamageInfo> handler) => Subscribe(messageId, args => handler((DamageInfo)args[0]));

    /// <summary>The battle's time.</summary>
    protected static float Now => BattleManager.Instance.data.totalTime;

    /// <summary>The one who learnt this deals the hit.</summary>
    protected bool IsOwn(DamageInfo info) => info.attacker.race == ERace.Player && info.attacker.Id == owner.Id;

    /// <summary>Somebody of the owner's side: in a match an opponent's card is none of the player's.</summary>
    protected bool IsOurs(UnitState unit) => unit.race == ERace.Player && unit.camp == owner.camp;

    /// <summary>The main character of the owner's side, for pets and the like learn for him, too.</summary>
    protected bool IsOurHero(UnitState? unit) => unit is CharState { CharType: ECharType.Char, IsMain: true } && unit.camp == owner.camp;

    /// <summary>Gives back a share of the unit's health, and logs why.</summary>
    protected static void Heal(UnitState unit, float share, string reason)
    {
        int amount = (int)MathF.Round(share * unit.chaProp.hp);
        unit.ModResource(new(amount, 0));
        DLog.LogFormat(reason, share, amount);
    }

    protected static void ShowImmune(UnitState unit) => unit.ShowTips(Utils.GetLanguage("BattleScriptImmunity"), new());
}
