/*
 * Groups the static methods that show an enemy's death, working on the EnemyCharState passed in.
 */
namespace GamePlay.Battle;

public sealed class EnemyCharState_Die
{
    public static void ShowDieBlood(EnemyCharState enemy) => throw new NotImplementedException();
    public static void ShowDieEffect(EnemyCharState enemy) => throw new NotImplementedException();
}
