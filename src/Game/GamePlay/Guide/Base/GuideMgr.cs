namespace GamePlay.Guide.Base;

/// <summary>Leads new players through the game.</summary>
public sealed class GuideMgr : SingletonMgr<GuideMgr, GuideData>, IBaseMgr
{
    public void Init() { }

    /// <summary>Starts the first tutorial whose time has come; false when there is none.</summary>
    public bool CheckGuideStart() => false;

    /// <summary>Lets a tutorial that is over come again.</summary>
    public void OpenGuide(GuideConst.GuideId guideId) { }

    /// <summary>Ends the running tutorial where it is.</summary>
    public void ClearCurGuide() { }

    public bool IsFinish(GuideConst.GuideId guideId) => true;

    public void Destroy() { }
}
