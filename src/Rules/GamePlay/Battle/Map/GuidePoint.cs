using Engine.Templates;

namespace GamePlay.Battle;

/// <summary>What tutorials point at on a map.</summary>
[TemplateRecord]
public sealed class GuidePoint
{
    public GuideConst.MapGuidePoint guideType;
    public SceneObject? goGuide;
}
