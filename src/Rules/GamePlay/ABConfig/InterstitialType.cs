namespace GamePlay;

/// <summary>The moments at which an advert may break into the game.</summary>
public enum InterstitialType
{
    GameFinish, CardSelect, AdRoom, FirstSearchAllFinish, FirstPickUpToBag, FirstPickUpLearn, FirstBattleLearn, FirstSurvivor, FirstOpenCoinDoor,
}
