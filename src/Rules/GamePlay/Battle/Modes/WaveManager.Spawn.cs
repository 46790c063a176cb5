using ConfigData;

namespace GamePlay.Battle;

// How a row's enemies get onto the map.
public sealed partial class WaveManager
{
    /// <summary>Fires one row now and tells how many units it planned, whatever becomes of them.</summary>
    public int GenEnemy(WaveTemplate.Data config, bool skipBorn)
    {
        if (config.Count is { x: 0, y: 0 }) return 0;
        int count = config.Count.y >= 1 ? Dice.Play.Int(config.Count.x, config.Count.y + 1) : config.Count.x;
        List<MapBorn> usable = [];
        foreach (int id in config.BornIds)
            if (battleManager.mapObj.GetBorn(id) is { } born && !(config.NoPlayer && born.IsPlayerInRoom())) usable.Add(born);
        if (usable.Count == 0)
        {
            DLog.LogError($"刷怪模板表[{config.ID}]没有可以使用的出生点");
            return 0;
        }
        // A mission's own rooms may still be shut: whoever came there would stand behind a locked door.
        if (config.BornType == EWaveBornType.LoopAtModTask) battleManager.mapObj.DropShutOff(usable);

        bool asksMap = config.BornType is EWaveBornType.Time or EWaveBornType.Extraction or EWaveBornType.LoopAfterTime;
        float wait = 0;
        for (int i = 0; i < count; i++)
        {
            int bornId = asksMap ? battleManager.mapObj.CheckBornId(config.BornIds, config.AreaIndex) : usable[Dice.Play.Int(0, usable.Count)].id;
            if (bornId == 0) continue;
            if (i == 0)
            {
                if (asksMap) MessageCenter.Broadcast(MessageConst.WaveBorn, [bornId]);
                bool isHeard = config.SoundPool.Length > 0 && Dice.Looks.Unit() <= config.SoundRatio;
                if (isHeard) AudioMgr.Instance.PlaySound(config.SoundPool[Dice.Looks.Int(0, config.SoundPool.Length)]);
                Spawn(config, bornId, skipBorn);
                continue;
            }
            float interval = config.Interval.y > 0 ? Dice.Play.Float(config.Interval.x, config.Interval.y) : config.Interval.x;
            wait += interval;
            if (interval == 0) Spawn(config, bornId, skipBorn);
            else BattleTimerMgr.AddSingleTimer(wait, () => Spawn(config, bornId, skipBorn), false, $"WaveManager {config.Character}");
        }
        return count;
    }

    void Spawn(WaveTemplate.Data config, int bornId, bool skipBorn) => battleManager.units.AddChar(Character.Get(config.Character)!, new()
    {
        wave = config,
        bornId = bornId,
        camp = (int)Camp.Enemy,
        skipBorn = skipBorn,
        areaIndex = config.AreaIndex,
        bornNearPlayer = config.BornType == EWaveBornType.Fixed && config.BornNearPlayer,
    });
}
