namespace GamePlay.Battle;

/// <summary>Room for a device of a mission.</summary>
public sealed class MapModTaskPlacePoint : Component
{
    public void CreatePoint(EModTaskType taskType)
    {
        if (taskType == EModTaskType.ActiveScientificDevice) CreateScientificDevice();
        else if (taskType == EModTaskType.CloseSignalTransmitter) CreateSignalTransmitter();
    }

    public void CreateScientificDevice() => Create(Constants.SCIENTIFIC_DEVICE_PREFAB);

    public void CreateSignalTransmitter() => Create(Constants.SIGNAL_TRANSMITTER_PREFAB);

    protected override void OnStarted() => MapObj.Instance.AddModTaskPlacePoint(this);

    void Create(string prefab)
    {
        SceneObject device = PoolManager.Get(prefab, EPoolType.Battle)!;
        device.SetParent(Owner, false);
        device.ResetPlace();
    }
}
