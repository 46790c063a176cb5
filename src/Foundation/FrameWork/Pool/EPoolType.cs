namespace FrameWork;

public enum EPoolType
{
    /// <summary>Lives for one battle; its effects stand still while the battle does.</summary>
    Battle,
    /// <summary>Serves the screens.</summary>
    Main,
}
