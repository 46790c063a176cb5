namespace ConfigData;

/// <summary>How the danger rises in a battle.</summary>
public class DangerLv : Table<DangerLv, int, DangerLv.Data>
{
    public class Data : Row
    {
        [Label("危险等级")] public int Lv;
        [Label("增长间隔")] public float Time; // seconds until the next rise
        [Label("连击概率")] public float ComboRatio; // chance of a second rise right away
        [Label("怪物等级成长系数")] public float[] UpDelta = []; // shares of the chapter's highest enemy level, one at random
    }
}
