using ConfigData;
using Engine.Drawing;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One of the player's stones, with the sockets that it may go into. Opened with its id.</summary>
public sealed partial class UIStoneDetail : UIPanelBase
{
    [Child("slot0", "slot1", "slot2", "slot3", "slot4", "slot5")] UIStoneDetailSlot[] slots = [];
    [Child] UIStoneItem item = null!;
    [Child] Image imgBG = null!, img_lock = null!;
    [Child] Text txt_name = null!, txt_desc = null!;
    [Child] Sprite lock0 = null!, lock1 = null!;
    [Child] SceneObject go_wash = null!, go_buttons = null!, go_replace = null!;
    [Child] MButton btn_wash = null!, btn_up = null!, btn_lock = null!, btn_closeReplace = null!;
    Stone.Data stone = null!;

    /// <summary>The player chooses whose place the stone takes.</summary>
    bool isReplace;

    static StoneManager Stones => StoneManager.Instance;

    /// <summary>No socket is free, and none holds a stone of this kind, which would make room by itself.</summary>
    bool MustReplace => !Stones.CheckStoneSlot(stone.Part) && Stones.GetStoneIndexByType(stone.Part, stone.Type) < 0;

    public override string PrefabPath => "UIStone/UIStoneDetail";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool IsOutdated => Stones.GetStoneData(stone.Id) == null;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIStoneNewChanged] = OnChanged,
        [MessageConst.StoneDataChanged] = OnChanged,
        [MessageConst.ChangeLanguage] = OnChanged,
    };

    public override void Awake()
    {
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].index = i;
            slots[i].Filled = OnClick;
        }
        BindClick(btn_wash, OnWashBtnClick);
        BindClick(btn_up, OnClick);
        BindClick(btn_lock, OnLock);
        BindClick(btn_closeReplace, OnCloseReplace);
    }

    public override void OnOpen(object[] args)
    {
        stone = StoneManager.GetStoneConfig((int)args[0])!;
        go_wash.SetActive(stone.Quality >= EQuality.Quality5);
        ShowStone(stone, Stones.GetStoneData(stone.Id)?.isLock == true, item, imgBG, txt_name, txt_desc);
        isReplace = false;
        Refresh();
        AudioMgr.Instance.PlaySound("ui_select");
    }

    public override void OnRefresh(object[] args) => OnOpen(args);
    public override void OnClose() { }

    void Refresh()
    {
        foreach (UIStoneDetailSlot slot in slots) slot.SetData(stone.Part, stone);
        SetReplace(isReplace && MustReplace);
        if (Stones.GetStoneData(stone.Id) is { } owned) img_lock.Sprite = owned.isLock ? lock1 : lock0;
    }

    /// <summary>Puts the stone in. A weaker one of its kind makes room for it; one that is as good keeps it out.</summary>
    void OnClick()
    {
        if (IsReplacing()) return;
        if (Stones.GetStoneMaxQualityByType(stone.Id) >= stone.Quality)
        {
            AudioMgr.Instance.PlaySound("ui_error");
            UITip.Show(Utils.GetLanguage("UIStoneDetailScript2"));
            slots[Stones.GetStoneIndexByType(stone.Part, stone.Type)].ShowSameTypeEff();
            return;
        }
        foreach (int index in Stones.GetStoneTypeIndexByPart(stone.Part, stone.Type)) Stones.DownStone(stone.Part, index);
        if (Stones.CheckStoneSlot(stone.Part))
        {
            if (Stones.UpStone(stone.Id)) CloseSelfPanel();
            else DLog.Log("没有空余的位置");
            return;
        }
        SetReplace(true);
    }

    void OnCloseReplace() => SetReplace(false);

    void SetReplace(bool isReplace)
    {
        this.isReplace = isReplace;
        go_buttons.SetActive(!isReplace);
        go_replace.SetActive(isReplace);
        foreach (UIStoneDetailSlot slot in slots) slot.SetReplace(isReplace, isReplace ? stone.Id : 0);
    }

    void OnLock()
    {
        if (!IsReplacing()) Stones.LockStone(stone.Id);
    }

    void OnWashBtnClick()
    {
        if (IsReplacing()) return;
        if (!Stones.CheckStoneWash(stone.Id)) UITip.Show(Utils.GetLanguage("recastDesc1"));
        else if (Stones.GetStoneData(stone.Id)!.isLock) UITip.Show(Utils.GetLanguage("UIStoneDetailScript1"));
        else OpenPanel<UIStoneWash>(stone.Id);
    }

    bool IsReplacing()
    {
        if (isReplace) DLog.Log("替换状态,点击无效");
        return isReplace;
    }

    void OnChanged(object[] args) => Refresh();
}
