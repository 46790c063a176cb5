using ConfigData;
using Newtonsoft.Json;

namespace Structure;

/// <summary>A simulated player of the ladder. His score moves while the real one is away, but never far in an hour or a day.</summary>
public sealed class RobotData : SavedItem
{
    public int id;
    public int type;
    public int score;
    public int headId;
    public int frameId;
    public string? name;
    public int hourScoreCount;
    public int dayScoreCount;

    [JsonIgnore] public RankRobot.Data? Config => RankRobot.Get(type);

    public void Battle()
    {
        if (CommonUtils.CheckRatio(Config!.WinRate)) Win();
        else Fail();
    }

    public void Win() => Count(Constants.PVP_WIN_SCORE);
    public void Fail() => Count(Constants.PVP_FAIL_SCORE);

    /// <summary>Refused once the hour or the day has moved the score far enough, in either direction.</summary>
    public bool ChangeScore(int change)
    {
        if (!Lies(hourScoreCount, Constants.PVP_ROBOT_HOUR_SCORE_CHANGE_RANGE) || !Lies(dayScoreCount, Constants.PVP_ROBOT_DAY_SCORE_CHANGE_RANGE))
            return false;
        score = Math.Max(0, score + change);
        return true;
    }

    public void RandomHead()
    {
        if (AvatarHead.Count > 0) headId = AvatarHead.Get(AvatarHead.Keys.ElementAt(Dice.Play.Int(0, AvatarHead.Count)))!.Id;
    }

    public void RandomFrame()
    {
        if (AvatarFrame.Count > 0) frameId = AvatarFrame.Get(AvatarFrame.Keys.ElementAt(Dice.Play.Int(0, AvatarFrame.Count)))!.Id;
    }

    /// <summary>Ends an hour in which the opponent played.</summary>
    public void HourEnd()
    {
        hourScoreCount = 0;
        if (CommonUtils.CheckRatio(Constants.PVP_ROBOT_HEAD_CHANGE_RATIO)) RandomHead();
        if (CommonUtils.CheckRatio(Constants.PVP_ROBOT_FRAME_CHANGE_RATIO)) RandomFrame();
    }

    public void DayEnd() => dayScoreCount = 0;

    /// <summary>Takes a share of the score into the new season.</summary>
    public void InheritanceSeason() => score = (int)MathF.Round(Constants.INHERITANCE_SEASON_ROBOT_SCORE_DELTA * score);

    public override string ToString() => $"id:{id},type:{type},score:{score},headId:{headId},frameId:{frameId},name:{name}";

    void Count(int change)
    {
        if (!ChangeScore(change)) return;
        hourScoreCount += change;
        dayScoreCount += change;
    }

    static bool Lies(int count, Int2 range) => range.x < count && count < range.y;
}
