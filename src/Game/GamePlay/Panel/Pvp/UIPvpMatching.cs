using Engine.Tweens;
using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

/// <summary>Finds the opponents of a match, one face after the other, then lets it begin.</summary>
public sealed class UIPvpMatching : UIPanelBase
{
    const int MatchChapter = 1002;

    /// <summary>How many places above and below the player an opponent from the ranking may stand.</summary>
    const int Neighbours = 10;
    const float DropFrom = 1.3f, DropTime = 0.22f;
    const float SelfAfter = 0.1f, StartAfter = 2;

    readonly List<UICommonAvatar> avatarItems = [], setAvatas = [];

    /// <summary>Seconds until the next face; most come soon.</summary>
    readonly List<WeightedItem<Float2>> weightedItems = [new(new(0.5f, 1.2f), 80), new(new(1.5f, 2), 20)];
    [Child("a0", "a1", "a2", "a3", "a4", "a5")] UICommonAvatar[] cells = [];
    [Child] GridLayout heads = null!, headsBg = null!;

    /// <summary>Neighbours from the ranking who have still to come.</summary>
    List<RobotData> rds = [];

    /// <summary>The opponents' names by their spawn points. Each fighter starts at that of his cell.</summary>
    readonly Dictionary<int, string> names = [];
    int selfBornId;

    public override string PrefabPath => "PVP/UIPvpMatching";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        heads.Spacing = headsBg.Spacing = new(Constants.PVP_PLAYER_COUNT == 4 ? 250 : 100, 400);
        for (int i = 0; i < cells.Length; i++)
        {
            UICommonAvatar cell = cells[i];
            cell.ItemObj!.Get<CanvasGroup>()!.Alpha = 0;
            if (i < Constants.PVP_PLAYER_COUNT)
            {
                avatarItems.Add(cell);
                continue;
            }
            cell.SetActive(false);
            headsBg.Owner.Children[i].SetActive(false);
        }
        // Reads the names of all languages while the screen opens.
        _ = RandomNameUtils.Test();
    }

    public override void OnOpen(object[] args)
    {
        int first = Dice.Play.Int(0, 2), rest = avatarItems.Count - first - 1;
        FillOpponents(first);
        StartSingleTimer(SelfAfter, FillSelf);
        for (int i = 1; i <= rest; i++)
        {
            Float2 delay = RandomUtils.WeightedRandom(weightedItems);
            StartSingleTimer(Dice.Play.Float(delay.x, delay.y) * i + SelfAfter, FillNext);
        }
        if (rest <= 0) StartSingleTimer(StartAfter, StartBattle);
        int count = Dice.Play.Int(1, 3);
        DLog.LogFormat("在榜单中随机{0}人", count);
        rds = RobotDataManager.Instance.GetNearbyRobot(count, Neighbours);
    }

    public override void OnClose() { }

    void FillNext()
    {
        FillOpponents(1);
        if (setAvatas.Count == avatarItems.Count) StartSingleTimer(StartAfter, StartBattle);
    }

    void FillOpponents(int count)
    {
        for (; count > 0 && TakeCell() is { } cell; count--)
        {
            RobotData opponent = rds.Count > 0 ? rds[0] : Anybody();
            rds.Remove(opponent);
            names[avatarItems.IndexOf(cell) + 1] = opponent.name ?? "";
            Show(cell, opponent, false);
        }
    }

    void FillSelf()
    {
        if (TakeCell() is not { } cell) return;
        selfBornId = avatarItems.IndexOf(cell) + 1;
        RobotData self = RobotDataManager.Self();
        self.name = Utils.GetLanguage("UIPvpMatchingScript2");
        Show(cell, self, true);
    }

    static void Show(UICommonAvatar cell, RobotData player, bool isSelf)
    {
        cell.SetData(player.headId, player.frameId, player.name ?? "", isSelf);
        SceneObject head = cell.ItemObj!;
        head.Get<CanvasGroup>()!.Alpha = 1;
        Vector2 size = head.LocalScale;
        head.LocalScale = size * DropFrom;
        Tween.Scale(head, size, DropTime);
        AudioMgr.Instance.PlaySound("ui_select");
    }

    /// <summary>Takes any cell that is still empty; null when there is none.</summary>
    UICommonAvatar? TakeCell()
    {
        List<UICommonAvatar> free = avatarItems.FindAll(cell => !setAvatas.Contains(cell));
        if (free.Count == 0) return null;
        UICommonAvatar taken = free[Dice.Play.Int(0, free.Count)];
        setAvatas.Add(taken);
        return taken;
    }

    static RobotData Anybody()
    {
        RobotData robot = new() { name = RandomNameUtils.RandomName(LocalizationManager.CurrentLanguageType) };
        robot.RandomHead();
        robot.RandomFrame();
        DLog.Log("随机名字：" + robot.name);
        return robot;
    }

    void StartBattle()
    {
        ClosePanel<UIBottom>();
        // Before this screen: once it is in front again it tells its news, which would lie over the match.
        ClosePanel<UIMain>();
        CloseSelfPanel();
        OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(MatchChapter, selfBornId, battleType: EBattleType.PVP, opponents: names));
    }
}
