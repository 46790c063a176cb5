using ConfigData;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Worlds;

/// <summary>A battle in an area to which no waves come, with all ways open.</summary>
sealed class UnitWorld : BattleWorld
{
    const int Quiet = 9;

    public UnitWorld(string screen = "9:16", int? people = null) : base(screen: screen, people: people)
    {
        ShutLoot();
        Battle.units.SetActiveAreaIndex(Quiet);
        foreach (MapBlock block in MapObj.Instance.blockList)
        {
            block.goBlockPlayer.SetActive(false);
            MapObj.Instance.roadDirTileMap.Bar(block.Owner.Position, false);
        }
    }

    /// <summary>Brings a character to a place and waits until he has arrived.</summary>
    public EnemyCharState Spawn(int character, Vector2 place, float hpFactor = 1)
    {
        WaveTemplate.Data wave = new() { HpDelta = hpFactor, SpeedF = 1, Wave = 3 };
        CharState.InitArg arg = new() { wave = wave, bornId = Constants.PLAYER_BORN_ID, areaIndex = Quiet };
        EnemyCharState enemy = (EnemyCharState)Battle.units.AddChar(Character.Get(character)!, arg)!;
        Host.RunUntil(() => enemy.curState != EUnitState.Born, 3);
        // Nobody waits for a boss to be presented.
        UIManager.Instance.ClosePanel<UIBossComingPanel>();
        enemy.SetPosition(place);
        Host.Frame();
        return enemy;
    }

    /// <summary>Holds the stick for so many seconds.</summary>
    public void Push(float x, float y, float seconds, float frame = 1 / 60f)
    {
        for (float left = seconds; left > 0; left -= frame)
        {
            Hero.OnMove(x, y);
            Host.Frame(frame);
        }
    }

    /// <summary>Nobody shoots.</summary>
    public static void Disarm(CharState unit)
    {
        foreach (SkillObj skill in unit.skills) skill.NoOnTrigger = true;
    }
}
