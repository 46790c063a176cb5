/// <summary>How a unit comes into the map.</summary>
public enum EBornType { Range, Rope, Paradrop }

public enum EUnitState { Born, Move, Idle, Attack, Dead }

public enum EFaceSide { Left, Right }

public enum EPlayerMoveState { Horizontal, OnLadder, Fall }

/// <summary>Who fights for whom.</summary>
public enum Camp { Enemy = 0, Player = 100 }

/// <summary>The layers of a battle's picture. <see cref="GamePlay.Battle.BattleRoot"/> knows which lies over which.</summary>
public enum EBattleLayer
{
    PlayerBehind, Block, GroundTrap, Player, Enemy1, Enemy2, Enemy3, SearchDrop, PlayerForward, Shadow, FlyMoney, Drone, Bullet, Bomb, HitNum,
    SearchPoint, Vehicle, Pet, BehindFloors,
}

/// <summary>The battle items that code knows by name.</summary>
public enum EBattleMoneyId
{
    None = 0, Silver = 1001, Battery = 1002, SkillLearn = 1003, SkillUpgradeExchange = 1004, SkillUpgrade2 = 1012, SkillUpgrade3 = 1013,
    SkillUpgrade4 = 1014, RecoveryHp1 = 1021, RecoveryHp2 = 1022, Key1 = 1031, Key2 = 1032, Key3 = 1033, Key4 = 1034,
}

/// <summary>Areas that do something when the hero stays in them.</summary>
public enum MapTriggerType { SearchPoint, Survivor, Block, ModTask, Vehicle, FixDoor, ExtractionArea, Portal, EnemyWaitBornCheck }

/// <summary>What a hit comes from.</summary>
public enum DamageType { Bullet, Bomb, Trap, Buff, Effect }
