/*
 * Gives skill effects one type, which Logic.CreateEffect returns and SkillObj.effectList holds.
 */
namespace GamePlay.Battle;

public abstract class BaseEffect;
