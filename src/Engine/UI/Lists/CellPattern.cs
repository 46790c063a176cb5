using Engine.Templates;

namespace Engine.UI.Lists;

/// <summary>An object that is copied for new cells, and the cells that wait for their next use.</summary>
sealed class CellPattern(SceneObject source)
{
    readonly List<ListCell> free = [];

    public string Name => source.Name;
    public UIRect Rect => source.Rect!;

    public ListCell Take(SceneObject parent)
    {
        ListCell cell;
        if (free.Count > 0)
        {
            cell = free[^1];
            free.RemoveAt(free.Count - 1);
        }
        else
        {
            SceneObject copy = Copier.CopyLoose(source);
            copy.SetActive(true);
            cell = (ListCell)copy.AddAsleep(ComponentKind.Of(typeof(ListCell)));
            cell.Pattern = this;
            copy.Attach(parent);
        }
        cell.Owner.SetActive(true);
        return cell;
    }

    public void Return(ListCell cell) => free.Add(cell);

    /// <summary>Switches off the cells that nobody took again at once.</summary>
    public void HideFree()
    {
        foreach (ListCell cell in free) cell.Owner.SetActive(false);
    }
}
