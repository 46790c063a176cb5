namespace Structure;

/// <summary>What skins give their owner.</summary>
public sealed class SkinProperty
{
    public int Hp;
    public int Atk;
    public float Speed;
    public float HurtReduce;
    public float CritRatio;
    public float Crit;

    public static SkinProperty operator +(SkinProperty a, SkinProperty b) => new()
    {
        Hp = a.Hp + b.Hp,
        Atk = a.Atk + b.Atk,
        Speed = a.Speed + b.Speed,
        HurtReduce = a.HurtReduce + b.HurtReduce,
        CritRatio = a.CritRatio + b.CritRatio,
        Crit = a.Crit + b.Crit,
    };
}
