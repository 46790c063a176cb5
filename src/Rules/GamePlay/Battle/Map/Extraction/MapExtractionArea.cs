using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>The landing place. Whoever holds it long enough calls the ship, once.</summary>
public sealed class MapExtractionArea : MapTriggerCheck
{
    const float FadeTime = 0.4f;

    /// <summary>Says what to do here, until it is done.</summary>
    public SceneObject? hint;

    /// <summary>Shows the place to whoever looks for it. It goes when the ship comes.</summary>
    public CanvasGroup invitation = null!;

    public override MapTriggerType TriggerType => MapTriggerType.ExtractionArea;

    protected override void OnCreated() => MessageCenter.Register(MessageConst.ExtractionArrive, OnShipComes);

    protected override void OnDestroyed() => MessageCenter.UnRegister(MessageConst.ExtractionArrive, OnShipComes);

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        curBarTime += deltaTime;
        battleManager.data.extractionCall = curBarTime / Constants.EXTRACTION_BAR_TIME;
        if (curBarTime < Constants.EXTRACTION_BAR_TIME) return;
        mCollider.Enabled = false;
        hint?.SetActive(false);
        battleManager.GetModule<PVEManager>()!.StartExtraction();
    }

    protected override void ClearCheckState()
    {
        base.ClearCheckState();
        battleManager.data.extractionCall = 0;
    }

    void OnShipComes(object[] args) => Tween.Fade(invitation, 0, FadeTime);
}
