using ConfigData;
using Engine.Animation;
using Engine.Drawing;
using Engine.Skeletons;
using Engine.Templates;

namespace FrameWork;

/// <summary>Dresses a character in a suit: skeleton, skins, effect and the weapon in his hand.</summary>
public sealed class SpineInternalSkinSwapper : Component
{
    const string RifleSlot = "Rifle", OwnRifle = "Rifle1";
    const int EffectOrder = 20;

    public SkeletonRenderer? skeletonAnim;

    /// <summary>Where the rifle is. Its first child carries the weapon's model.</summary>
    public SceneObject? PointRifle;

    [NotInTemplate] public SceneObject? PointFire;
    [NotInTemplate] public SceneObject? PointShell;

    SceneObject? eff;

    /// <summary>Puts on a suit, and takes a weapon in the hands; 0 leaves them as they are.</summary>
    public void Dress(int skinId, int weaponSkinId, bool useHalloweenSkin)
    {
        if (skeletonAnim == null || SkinSuit.Get(skinId) is not { } suit) return;
        ResourceManager.Instance.LoadAsset<SkeletonData>(suit.SkeletonData ?? "", data => skeletonAnim.Data = data);
        List<string> names = [];
        foreach (int id in suit.SkinSlotIds) names.Add(SkinSlot.Get(id)?.Name ?? "");
        foreach (int id in useHalloweenSkin ? suit.HalloweenSlotIds : suit.HeadSlotIds) names.Add(SkinSlot.Get(id)?.Name ?? "");
        DLog.Log("穿着皮肤 = " + string.Join(",", names));
        SwapAttachment(names);
        ShowEff(suit);
        if (weaponSkinId == 0 || WeaponSkin.Get(weaponSkinId) is not { } weapon) return;
        if (PointRifle == null)
        {
            ShowModel(weapon, false);
            return;
        }
        if (Mount(PointRifle, weapon) is not { } model) return;
        ReferenceCollector parts = model.Get<ReferenceCollector>()!;
        PointFire = parts.GetObj<SceneObject>("PointFire");
        PointShell = parts.GetObj<SceneObject>("PointShell");
        SetSpriteToSlot(skeletonAnim, RifleSlot, OwnRifle, parts.GetComp<SpriteRenderer>("gun")?.Sprite);
    }

    /// <summary>Puts on skins by name. A name that the skeleton doesn't know ends the change.</summary>
    public void SwapAttachment(List<string> sourceSkinNames)
    {
        if (skeletonAnim?.Pose is not { } pose) return;
        foreach (string name in sourceSkinNames)
        {
            if (pose.Data.FindSkin(name) is not { } skin)
            {
                Log.Error("未找到皮肤: " + name);
                return;
            }
            pose.Wear(skin);
        }
        skeletonAnim.Apply();
    }

    public void ShowEff(SkinSuit.Data skinData)
    {
        eff?.Destroy();
        eff = null;
        if (string.IsNullOrEmpty(skinData.ForwardEff)) return;
        ResourceManager.Instance.LoadAsset<Template>(skinData.ForwardEff, template => eff = template?.Instantiate(Owner));
        if (eff?.Get<SortingGroup>() is { } group) group.Order = EffectOrder;
        // On a screen the skeleton is drawn in its pixels.
        if (eff != null && Owner.Rect != null) eff.LocalScale *= Sprite.PixelsPerUnit;
    }

    public void Play(string anim) => skeletonAnim?.Play(0, anim, true);

    /// <summary>Shows a weapon on the small stage that the weapon screens film.</summary>
    public static void ShowModel(WeaponSkin.Data skinData, bool isUI)
    {
        if (Scenes.Find("ExtRenderer") is not { } stage || Mount(stage, skinData) is not { } model) return;
        SceneObject mount = model.Parent!;
        mount.LocalPosition = new(skinData.WeaponPrefabPos.x, skinData.WeaponPrefabPos.y);
        mount.LocalScale = new(skinData.WeaponPrefabScale.x, skinData.WeaponPrefabScale.y);
        model.Get<Animator>()?.Play(isUI ? "ui" : "dress");
    }

    /// <summary>Shows a picture in a slot, in the place of one of the slot's own.</summary>
    public static void SetSpriteToSlot(SkeletonRenderer? comp, string slotName, string templateAttachmentName, Sprite? sprite)
    {
        if (comp?.Pose is not { } pose || sprite == null || slotName == "") return;
        int slot = pose.Data.FindSlot(slotName);
        if (slot < 0)
        {
            Log.Error("未找到插槽: " + slotName);
            return;
        }
        Attachment? original = pose.Data.Skins.Select(skin => skin.Find(slot, templateAttachmentName)).FirstOrDefault(found => found != null);
        if (original == null)
        {
            Log.Warning($"未找到模板attachment: {templateAttachmentName}，尝试获取当前attachment");
            original = pose.GetAttachment(slot);
        }
        if (original is PictureAttachment picture) pose.Replace(slot, picture, sprite);
        else Log.Error($"无法获取模板attachment: {slotName}/{templateAttachmentName}");
    }

    protected override void OnCreated()
    {
        if (skeletonAnim != null) skeletonAnim.Posed += ShowRifle;
    }

    protected override void OnDestroyed()
    {
        if (skeletonAnim != null) skeletonAnim.Posed -= ShowRifle;
    }

    /// <summary>The weapon is there as long as the skeleton holds one.</summary>
    void ShowRifle()
    {
        if (PointRifle == null || skeletonAnim!.Pose is not { } pose || pose.Data.FindSlot(RifleSlot) is not (>= 0 and var slot)) return;
        PointRifle.SetActive(pose.GetAttachment(slot) != null);
    }

    static SceneObject? Mount(SceneObject place, WeaponSkin.Data skin)
    {
        if (place.Children.Count == 0) return null;
        SceneObject mount = place.Children[0];
        if (mount.Children.Count > 0) mount.Children[0].Destroy();
        SceneObject? model = null;
        if (!string.IsNullOrEmpty(skin.WeaponPrefab))
            ResourceManager.Instance.LoadAsset<Template>(skin.WeaponPrefab, template => model = template?.Instantiate(mount));
        return model;
    }
}
