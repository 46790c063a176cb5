using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A place for a pet that comes along, with the pet on it.</summary>
public sealed class UIPetSeat : UIItemBase
{
    /// <summary>The height of the middle of a pet that flies, in pixels.</summary>
    const float FlyingHeight = 115;

    [Child] SceneObject go_lock = null!, go_unlock = null!, go_used = null!, go_unused = null!;
    [Child] Text txt_unlockLv = null!, txt_name = null!;
    [Child] UIQualityItem qualityItem = null!;
    [Child] SceneObject model = null!;
    [Child] MButton btn_self = null!;
    Vector2 cushion;
    int curPetId, index;
    bool canClick;

    public override void Awake()
    {
        cushion = model.LocalPosition;
        BindClick(btn_self, OnClick);
    }

    /// <summary>Shows the seat itself: whoever sits there, or the level from which on somebody can.</summary>
    public void SetIndex(int index)
    {
        this.index = index;
        bool isOpen = PetManager.SeatIsUnlock(index);
        go_lock.SetActive(!isOpen);
        go_unlock.SetActive(isOpen);
        int pet = isOpen ? PetManager.Instance.GetUsedPetIdByIndex(index) : 0;
        canClick = pet > 0;
        if (isOpen) SetPet(pet);
        else txt_unlockLv.Content = Utils.FormatLanguage("UIPet11", PetManager.GetSeatUnlockLv(index));
    }

    public void SetPet(int usedPetId)
    {
        if (usedPetId > 0 && PetManager.Instance.GetPetData(usedPetId) is { } pet) SetPetData(pet);
        else ShowUsed(false);
    }

    /// <summary>Shows a pet that the player may not have yet.</summary>
    public void SetPetData(PetData petData)
    {
        Pet.Data row = Pet.Get(petData.id)!;
        ShowUsed(true);
        txt_name.Content = Utils.GetLanguage(row.Name!);
        qualityItem.SetData(petData.quality, petData.qualityLv);
        curPetId = petData.id;
        model.LocalPosition = cushion + new Vector2(0, row.MoveType == EMoveType.Fly ? FlyingHeight : 0);
        model.GetOrAdd<PetIdleAnimPlayer>().Show(row);
    }

    void ShowUsed(bool isUsed)
    {
        go_used.SetActive(isUsed);
        go_unused.SetActive(!isUsed);
    }

    void OnClick()
    {
        if (canClick && PetManager.SeatIsUnlock(index)) OpenPanel<UIPetDetail>(curPetId);
    }
}
