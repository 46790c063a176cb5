using ConfigData;
using Quelto.Norvek.Storage;

/// <summary>The player's profile and his skins.</summary>
[StorageObject("ServerAccountData", false, false)]
public sealed class ServerAccountData : SaveBaseData<ServerAccountData>
{
    const string chars = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    public int playerLv = 1;
    public int playerExp;
    public int userHeadId = 1;
    public int userFrameId = 1;
    public int score; // on the PvP ladder
    public string? userName;
    public int playDays = 1;
    public string? lastRefreshTime; // date in the form "o"
    public Dictionary<int, int> unlockSkinStar = []; // skin and stars; a skin is owned once it is here
    public Dictionary<int, int> skinProgressCount = []; // videos watched for a skin
    public Dictionary<int, int> skinUseDic = []; // the head that a skin is worn with; 0 is its own
    public Dictionary<int, int> skinUnlockDic = []; // the other heads that a skin can have: bit n - 1 stands for head n
    public int battleBagMoreUnlock; // cells of the battle bag that are open for good
    public int skillDressed = 1; // the skin whose skill is in use
    public int skinDressed = -1; // the skin that is seen; -1 for the one above
    public Dictionary<int, bool> headRedViewedDic = new() { [1] = true };
    public Dictionary<int, bool> frameRedViewedDic = new() { [1] = true };
    public Dictionary<int, int> weaponSkinsDic = []; // the look of each weapon
    public List<int> weaponUnlockSkins = [];

    public override void InitFromDefaults()
    {
        userName = "Player" + string.Concat(Enumerable.Range(0, 6).Select(_ => chars[Dice.Looks.Int(0, chars.Length)]));
        unlockSkinStar = SkinSuit.Keys.Where(skin => SkinSuit.Get(skin)!.UnlockType == 0).ToDictionary(skin => skin, _ => 0);
        skinDressed = 1;
    }
}
