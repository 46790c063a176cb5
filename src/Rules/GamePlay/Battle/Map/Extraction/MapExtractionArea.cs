namespace GamePlay.Battle;

/// <summary>The landing place. Whoever holds it long enough calls the ship, once.</summary>
public sealed class MapExtractionArea : MapTriggerCheck
{
    /// <summary>Says what to do here, until it is done.</summary>
    public SceneObject? hint;

    public override MapTriggerType TriggerType => MapTriggerType.ExtractionArea;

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
}
