/// <summary>The tutorials, the places that they lead to, and the steps that other screens ask for.</summary>
public static class GuideConst
{
    public enum GuideId { None, Battle, Attack, Shelter, RefreshEnemy, Chapter1UnlockStairs, Pet }

    public enum MapGuidePoint
    {
        SearchPoint1, UnlockDoor, SearchPoint2, UnlockStairs, DefenseDoor, Survivor1, CameraLock1, CameraLock2, Chapter1UnlockStairs, Chapter1UnlockDoor,
    }

    public const int MainPlay = 0;
    public const int BattleMove = 1;
    public const int BottomShelter = 2;
    public const int ShelterRoom1 = 3;
    public const int ShelterInfoUpgrade = 4;
    public const int MainPlayChapter1Tips = 5;
    public const int EquipPet = 6;
    public const int PetFirst = 7;
    public const int PetDetailUse = 8;
    public const int PetDetailClose = 9;
}
