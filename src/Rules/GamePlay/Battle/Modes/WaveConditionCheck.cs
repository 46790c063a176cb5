using ConfigData;

namespace GamePlay.Battle;

/// <summary>Waits for what must happen on the map before a row of the wave table fires.</summary>
public sealed class WaveConditionCheck
{
    public readonly WaveTemplate.Data waveData;

    /// <summary>Null when nobody has written the condition.</summary>
    public readonly WaveCondition.Data? conditionData;

    readonly MapObj mapObj;
    readonly int messageKey;

    public WaveConditionCheck(WaveTemplate.Data waveData, MapObj mapObj)
    {
        this.waveData = waveData;
        this.mapObj = mapObj;
        // Such a row's character is the key of the condition, too.
        if (!WaveCondition.Exist(waveData.Character))
        {
            DLog.LogError($"刷怪模板表找不到[{waveData.Character}]对应的条件");
            return;
        }
        conditionData = WaveCondition.Get(waveData.Character)!;
        messageKey = conditionData.Condition1 switch
        {
            EParamType.UnlockRoomCount or EParamType.UnlockRoomId => MessageConst.UnlockRoom,
            EParamType.HandInMoney => MessageConst.HandInFinish,
            EParamType.UnlockBlock => MessageConst.UnlockBlock,
            _ => 0,
        };
        if (messageKey != 0) MessageCenter.Register(messageKey, OnMessage);
        else if (conditionData.Condition1 != EParamType.None) DLog.LogError($"刷怪条件表WaveCondition中的类型[{conditionData.Condition1}]没有对应方法");
    }

    public void Destroy() => MessageCenter.UnRegister(messageKey, OnMessage);

    void OnMessage(object[] args)
    {
        bool isFinish = conditionData!.Condition1 switch
        {
            EParamType.UnlockRoomCount => mapObj.RoomUnlockCount >= conditionData.Condition1Arg1[0],
            EParamType.HandInMoney => true,
            _ => (int)args[0] == conditionData.Condition1Arg1[0],
        };
        if (isFinish) MessageCenter.Broadcast(MessageConst.BattleWaveConditionComplete, [this]);
    }
}
