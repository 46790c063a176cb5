/*
 * Gives gem effects one type, which Logic.CreateGemEffect returns and ParamGemEffect builds on.
 */
namespace GamePlay.Battle;

public abstract class GemEffect;
