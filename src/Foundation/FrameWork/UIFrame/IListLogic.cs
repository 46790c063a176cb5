namespace FrameWork;

/// <summary>Puts views on the cells of a group or list, which is the one argument of its constructor. Ends with the view that holds it.</summary>
public interface IListLogic
{
    void Destroy();
}
