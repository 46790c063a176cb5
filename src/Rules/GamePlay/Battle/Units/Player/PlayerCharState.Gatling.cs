using Engine.Drawing;

namespace GamePlay.Battle;

// A developer's toy: the hero's gun becomes a Gatling.
public sealed partial class PlayerCharState
{
    const string GatlingEffect = "Assets/Bundles/Prefabs/Effect/Anger/Anger1.prefab";
    const string GatlingPicture = "Assets/Bundles/Texture/Game/Map/Gatlin/Rifle5.png";

    SceneObject? goGatlinAngle;

    /// <param name="learnIds">Cards that come with it.</param>
    public void OnDebugGetGatlin(int[] learnIds)
    {
        foreach (int card in learnIds) Learn(card, true);
        if (skills is [MachineGunSkill gun, ..]) gun.IsGatlin = true;
        ReturnGatlingEffect();
        goGatlinAngle = PoolManager.Get(GatlingEffect, EPoolType.Battle);
        if (goGatlinAngle != null)
        {
            goGatlinAngle.SetParent(prefab, false);
            goGatlinAngle.LocalPosition = new(0, -0.29f);
            goGatlinAngle.LocalScale = new(2);
        }
        ResourceManager.Instance.LoadAssetAsync<Sprite>(GatlingPicture, picture =>
        {
            if (!isReleased) SpineInternalSkinSwapper.SetSpriteToSlot(spineAnim, "Rifle", "Rifle1", picture);
        });
    }

    void ReturnGatlingEffect()
    {
        PoolManager.Release(goGatlinAngle);
        goGatlinAngle = null;
    }
}
