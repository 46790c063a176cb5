using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A cell with a kind of gem.</summary>
public sealed class UIStoneItem : UIItemBase
{
    [Child] UIImageItem imgQuality = null!, img_icon = null!, img_sign = null!, img_type = null!;
    [Child] UIImageItem? imgPartBG = null;
    [Child] Text txt_count = null!;
    [Child] SceneObject go_lock = null!, go_shadow = null!, go_new = null!, go_red = null!, trans_effectUpRoot = null!, trans_getEquipEffRoot = null!;
    [Child] SceneObject? goGot = null;
    [Child] MButton btnThis = null!;
    StoneData? data;
    Stone.Data? stone;
    bool showDetail, isOwn;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.UIStoneNewChanged] = Refresh };

    /// <summary>Where something that becomes this gem should fly.</summary>
    public UIRect IconRect => img_icon.RectTrans;

    public override void Awake()
    {
        BindClick(btnThis, OnClick);
    }

    /// <param name="data">The gem, and how many.</param>
    /// <param name="showDetail">A touch explains it.</param>
    /// <param name="isOwn">The cell shows a stack of the player's.</param>
    /// <param name="got">The player has it already.</param>
    public void SetData(StoneData data, bool showDetail = false, bool isOwn = false, bool got = false)
    {
        (this.data, this.showDetail, this.isOwn) = (data, showDetail, isOwn);
        stone = StoneManager.GetStoneConfig(data.id);
        if (stone == null) return;
        txt_count.Owner.SetActive(data.count > 1);
        txt_count.Content = data.count.ToString(CultureInfo.InvariantCulture);
        go_new.SetActive(data.isNew);
        go_red.SetActive(false);
        go_lock.SetActive(data.isLock);
        // Dark is what wouldn't make the gear better: one of its kind that is as good is in it already.
        go_shadow.SetActive(isOwn && !data.noShadow && StoneManager.Instance.GetStoneMaxQualityByType(data.id) >= stone.Quality);
        goGot?.SetActive(got);
        Quality.Data quality = Quality.Get(stone.Quality)!;
        imgQuality.SetImage(quality.ItemBg, false);
        imgPartBG?.SetImage(quality.ItemPartBg, false);
        img_icon.SetImage(quality.StoneIcon, false);
        img_sign.SetImage($"Assets/Bundles/Texture/Icon/Stone/{Sign(stone)}.png", false);
        img_type.SetImage(Part.Get(stone.Part)!.Icon, false);
        QualityEffect.Show(trans_effectUpRoot, Constants.QUALITY_STONE_EFF_DIC, stone.Quality);
    }

    /// <summary>Marks a stone that would make its part better.</summary>
    public void CheckUpRedDot() => go_red.SetActive(data?.CanUp() == true);

    /// <summary>A flash round a gem that has just been got.</summary>
    public void ShowGetEquipEff()
    {
        if (stone != null) QualityEffect.Flash(trans_getEquipEffRoot, stone.Quality);
    }

    public void OnClick()
    {
        DLog.Log("click stone");
        if (!showDetail || data == null) return;
        if (!isOwn) OpenPanel<UIStoneInfo>(data.id);
        else if (StoneManager.Instance.DetailStone(data.id)) OpenPanel<UIStoneDetail>(data.id);
    }

    /// <summary>The sign of what it does. Gems of a quality differ in nothing else.</summary>
    static string Sign(Stone.Data stone) => stone switch
    {
        { SeriesType: [ESeriesType series, ..] } => series.ToString(),
        { WeaponType: [EWeaponType weapon, ..] } => weapon.ToString(),
        { Hp: > 0 } => nameof(stone.Hp),
        { CritRatio: > 0 } => nameof(stone.CritRatio),
        { Crit: > 0 } => nameof(stone.Crit),
        { Speed: > 0 } => nameof(stone.Speed),
        { BombAtk: > 0 } => nameof(stone.BombAtk),
        _ => nameof(stone.TrapAtk),
    };

    /// <summary>The player has looked at a gem, or wants to keep one.</summary>
    void Refresh(object[] args)
    {
        if (data == null || StoneManager.Instance.GetStoneData(data.id) is not { } owned) return;
        go_new.SetActive(owned.isNew);
        go_lock.SetActive(owned.isLock);
    }
}
