using ConfigData;

namespace GamePlay.Manager;

// The outfit that is offered once, for some hours, to whoever doesn't have it at a certain level. At the outfit's own level it is free.
public sealed partial class ActivityManager
{
    /// <summary>The lobby has shown the gift by itself since the program started.</summary>
    public static bool OpenedDavuvazuriGift { get; set; }

    /// <summary>In Unix seconds; negative until the gift is offered.</summary>
    public long DavuvazuriGiftEndTime => GetData().davuvazuriGiftEndTime;

    public bool DavuvazuriGiftBuy { get => GetData().davuvazuriGiftBuy; set => Store(ref GetData().davuvazuriGiftBuy, value); }

    /// <summary>The gift can be bought now.</summary>
    public bool IsDavuvazuriGiftOpen =>
        ABConfig.davuvazuriGiftABConfig.Open && AccountManager.Instance.PlayerLv >= ABConfig.davuvazuriGiftABConfig.PlayerLv
        && Utils.GetTime() < DavuvazuriGiftEndTime && !DavuvazuriGiftBuy;

    /// <summary>For the developers' tools: the outfit is gone, and will be offered again.</summary>
    public void DebugResetDavuvazuriGift()
    {
        GetData().davuvazuriGiftEndTime = -1;
        DavuvazuriGiftBuy = false;
        AccountManager.Instance.UnlockSkinStar.Remove(ABConfig.davuvazuriGiftABConfig.DavuvazuriSkinId);
        AccountManager.Instance.Save();
        MessageCenter.Announce(MessageConst.DavuvazuriGiftChanged);
    }

    static long LatestEnd => Utils.GetTime() + ABConfig.davuvazuriGiftABConfig.GetSeconds();

    /// <summary>The player can have the outfit for nothing. Whoever owns it already is offered what comes with it.</summary>
    static bool IsSkinFree
    {
        get
        {
            int skin = ABConfig.davuvazuriGiftABConfig.DavuvazuriSkinId;
            return SkinSuit.Get(skin)?.UnlockType == AccountManager.SkinByLevel && AccountManager.Instance.CheckSkinWaitUnlock(skin);
        }
    }

    /// <summary>An offer that began while the clock was ahead doesn't last longer for it. For an outfit that has become free it is over for good.</summary>
    void ShortenSkinGift() => GetData().davuvazuriGiftEndTime = Math.Min(DavuvazuriGiftEndTime, IsSkinFree ? 0 : LatestEnd);

    void OnPlayerLvUp(object[] args)
    {
        DavuvazuriGiftABConfig offer = ABConfig.davuvazuriGiftABConfig;
        if (IsSkinFree)
        {
            if (DavuvazuriGiftEndTime > 0) SetSkinGiftEnd(0);
        }
        else if (offer.Open && DavuvazuriGiftEndTime < 0 && AccountManager.Instance.PlayerLv >= offer.PlayerLv
            && !AccountManager.Instance.CheckSkinUnlock(offer.DavuvazuriSkinId))
        {
            DLog.Log("解锁光束师礼包");
            SetSkinGiftEnd(LatestEnd);
        }
    }

    void SetSkinGiftEnd(long seconds)
    {
        GetData().davuvazuriGiftEndTime = seconds;
        Save();
        MessageCenter.Announce(MessageConst.DavuvazuriGiftChanged);
    }
}
