/*
 * Gives access by unit to the character stats and to the skill, bullet, bomb, trap and summoner
 * rows as that unit has them. For each kind an Upgrade method pairs with a Get method, both taking
 * the unit's uid. The Get methods may return null, and EffectSkills.BombAt skips a skill whose
 * bullet row is missing.
 */
using ConfigData;

namespace GamePlay.Battle;

public sealed class PropertyManager : IBattleModule
{
    public UnitProperty InitPlayer(int uid, int charId) => throw new NotImplementedException();
    /// <summary>
    /// UnitProperty ignores a row whose character is not among those the unit was born with. A row
    /// that counts also upgrades the skills it lists.
    /// </summary>
    public void UpgradeCharacterProperty(int uid, int pid) => throw new NotImplementedException();
    /// <summary>
    /// Needs no row key, unlike the other Get methods, because a unit's stats are kept as one sum.
    /// </summary>
    public CharacterProperty.Data? GetCharacterProp(int uid) => throw new NotImplementedException();
    public void UpgradeSkillProperty(int uid, int keyId) => throw new NotImplementedException();
    public Skill.Data? GetSkillProp(int uid, int keyId) => throw new NotImplementedException();
    public void UpgradeBulletProperty(int uid, int keyId) => throw new NotImplementedException();
    public Bullet.Data? GetBulletProp(int uid, int keyId) => throw new NotImplementedException();
    public void UpgradeBombProperty(int uid, int keyId) => throw new NotImplementedException();
    public Bomb.Data? GetBombProp(int uid, int keyId) => throw new NotImplementedException();
    public void UpgradeTrapProperty(int uid, int keyId) => throw new NotImplementedException();
    public Trap.Data? GetTrapProp(int uid, int keyId) => throw new NotImplementedException();
    public void UpgradeSummonerProperty(int uid, int keyId) => throw new NotImplementedException();
    public Summoner.Data? GetSummonerProp(int uid, int keyId) => throw new NotImplementedException();

    /// <summary>
    /// Nothing here runs with time, so a change of properties has to come through a call.
    /// </summary>
    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
