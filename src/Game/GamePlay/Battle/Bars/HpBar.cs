/*
 * Declares what others can ask of a character's bar; isInit is false unless the caller passes it.
 */
namespace GamePlay.Battle;

/// <summary>The bar over a character's head.</summary>
public sealed class HpBar : Component
{
    public void Refresh(CharState charState, bool isInit = false) => throw new NotImplementedException();
    public void SetColor(Color color) => throw new NotImplementedException();
    public void ClearBattleTimers() => throw new NotImplementedException();
}
