namespace GamePlay.Manager;

/// <summary>Shows of its children the one that has the name of the festival that runs, else the first.</summary>
public sealed class FestivalLook : Component
{
    protected override void OnEnabled()
    {
        SceneObject look = Owner.Children.FirstOrDefault(static child => child.Name == FestivalActivityManager.Instance.Current?.Name) ?? Owner.Children[0];
        foreach (SceneObject child in Owner.Children) child.SetActive(child == look);
    }
}
