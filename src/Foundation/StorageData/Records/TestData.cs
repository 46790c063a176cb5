using Quelto.Norvek.Storage;

/// <summary>A sample record to try storing with.</summary>
[StorageObject("TestData", false, false)]
public sealed class TestData : SaveBaseData<TestData>
{
    public int a = 1;
    public int b = 1;

    public override void InitFromDefaults() => b = 2;
}
