namespace GamePlay.Panel;

/// <summary>A step of the festival, with decorations that change sides from row to row.</summary>
public sealed class UIFestivalItem : UIPassRow
{
    [Child] SceneObject go_decorations_left = null!, go_decorations_right = null!;

    protected override void Adorn(bool isReached, int row, int maxCount) =>
        go_decorations_left.LocalScale = go_decorations_right.LocalScale = new(row % 2 == 1 ? -1 : 1, 1);
}
