/*
 * Keeps one UnitProperty per unit id and passes upgrades and queries on to it. InitPlayer has to
 * come first: for an id without an entry, row upgrades do nothing and getters give null, and only
 * the two methods for character stats log it. Rows handed out are the unit's own copies, which
 * later upgrades change in place. ExitBattle drops all entries.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>The numbers of every unit of a battle, by its id: stats, and the rows of all that it fires, sets off, lays and calls.</summary>
public sealed class PropertyManager : IBattleModule
{
    readonly Dictionary<int, UnitProperty> characterProp = [];

    /// <summary>Gives a unit its numbers: every one, not only the player's.</summary>
    public UnitProperty InitPlayer(int uid, int charId)
    {
        // Stored before Init, which adds the born rows and has the units recalculate this uid
        // while it runs. A known uid gets a fresh entry and loses what it had learnt.
        UnitProperty unit = characterProp[uid] = new(uid, charId);
        unit.Init();
        return unit;
    }

    public void UpgradeCharacterProperty(int uid, int pid)
    {
        if (Find(uid) is { } unit) unit.UpgradeCharacterProperty(pid);
        else DLog.LogFormat("char prop id not find.{0},{1}", uid, pid);
    }

    public CharacterProperty.Data? GetCharacterProp(int uid)
    {
        if (Find(uid) is { } unit) return unit.characterProp;
        DLog.LogFormat("char prop id not find.{0}", uid);
        return null;
    }

    public void UpgradeSkillProperty(int uid, int keyId) => Find(uid)?.skillProp.Upgrade(keyId);
    public void UpgradeBulletProperty(int uid, int keyId) => Find(uid)?.bulletProp.Upgrade(keyId);
    public void UpgradeBombProperty(int uid, int keyId) => Find(uid)?.bombProp.Upgrade(keyId);
    public void UpgradeTrapProperty(int uid, int keyId) => Find(uid)?.trapProp.Upgrade(keyId);
    public void UpgradeSummonerProperty(int uid, int keyId) => Find(uid)?.summonerProp.Upgrade(keyId);

    /// <summary>
    /// The first query of a group copies a table row for the unit; later ones give that same
    /// object.
    /// </summary>
    public Skill.Data? GetSkillProp(int uid, int keyId) => Find(uid)?.skillProp.Get(keyId);
    public Bullet.Data? GetBulletProp(int uid, int keyId) => Find(uid)?.bulletProp.Get(keyId);
    public Bomb.Data? GetBombProp(int uid, int keyId) => Find(uid)?.bombProp.Get(keyId);
    public Trap.Data? GetTrapProp(int uid, int keyId) => Find(uid)?.trapProp.Get(keyId);
    public Summoner.Data? GetSummonerProp(int uid, int keyId) => Find(uid)?.summonerProp.Get(keyId);

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() => characterProp.Clear();

    UnitProperty? Find(int uid) => characterProp.GetValueOrDefault(uid);
}
