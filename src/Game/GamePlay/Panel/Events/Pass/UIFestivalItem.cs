namespace GamePlay.Panel;

/// <summary>A step of the festival, with decorations that change sides from row to row.</summary>
public sealed class UIFestivalItem : UILevelPassItem
{
    protected override void Adorn(bool isReached, int row, int maxCount)
    {
        foreach (string decoration in (string[])["go_decorations_left", "go_decorations_right"])
            MComponent.GetObj<SceneObject>(decoration)!.LocalScale = new(row % 2 == 1 ? -1 : 1, 1);
    }
}
