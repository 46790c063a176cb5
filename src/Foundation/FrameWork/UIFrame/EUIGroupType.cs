namespace FrameWork;

/// <summary>The layers of the screens, from the lowest up.</summary>
public enum EUIGroupType { Bottom, MainBottom, Normal, Top, Guide }
