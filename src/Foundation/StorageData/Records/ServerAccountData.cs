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
    public int score;
    public string? userName;
    public int playDays = 1;
    public string? lastRefreshTime; // date in the form "o"
    public Dictionary<int, int> unlockSkinStar = []; // skin and stars; a skin is owned once it is here
    public Dictionary<int, int> skinProgressCount = [];
    public Dictionary<int, int> skinUseDic = [];
    public Dictionary<int, int> skinUnlockDic = []; // bit n - 1 stands for use n
    public int battleBagMoreUnlock; // rows of the battle bag that were opened for good
    public int skillDressed = 1; // the skin whose cards count in battle
    public int skinDressed = -1; // the skin that is seen; -1 for the one above
    public Dictionary<int, bool> headRedViewedDic = new() { [1] = true };
    public Dictionary<int, bool> frameRedViewedDic = new() { [1] = true };
    public Dictionary<int, int> weaponSkinsDic = []; // the one that each weapon wears
    public List<int> weaponUnlockSkins = [];

    public override void InitFromDefaults()
    {
        userName = "Player" + string.Concat(Enumerable.Range(0, 6).Select(_ => chars[Dice.Looks.Int(0, chars.Length)]));
        unlockSkinStar = SkinSuit.Keys.Where(skin => SkinSuit.Get(skin)!.UnlockType == 0).ToDictionary(skin => skin, _ => 0);
        skinDressed = 1;
    }
}
