namespace GamePlay.Manager;

/// <summary>Owns the sample record, with which storing can be tried.</summary>
public sealed class TestManager : SingletonMgr<TestManager, TestData>, IBaseMgr
{
    public int A { get => GetData().a; set => Store(ref GetData().a, value); }
    public int B { get => GetData().b; set => Store(ref GetData().b, value); }

    public void Destroy() { }
}
