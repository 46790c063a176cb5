using System.Globalization;
using ConfigData;

namespace GamePlay.Panel;

/// <summary>Plays a hundred matches by their odds alone, and writes down whom the player would have met. What he has won stays as it is.</summary>
public static class MatchSimulation
{
    const int Matches = 100, MatchesPerDay = 3;
    const float WinRate = 0.5f;

    public static void Run()
    {
        Directory.CreateDirectory(App.DataFolder);
        string path = Path.Combine(App.DataFolder, string.Create(CultureInfo.InvariantCulture, $"PvpSim_{DateTime.Now:yyyyMMdd_HHmmss}.log"));
        List<string> lines = [];
        (int trophies, int wonForFund) = (AccountManager.Instance.Score, RobotDataManager.Instance.Score);
        Log.Written += Keep;
        try
        {
            for (int i = 1; i <= Matches; i++) Play(i);
        }
        finally
        {
            Log.Written -= Keep;
            (AccountManager.Instance.Score, RobotDataManager.Instance.Score) = (trophies, wonForFund);
            File.WriteAllLines(path, lines);
            DLog.Log("模拟结束,日志已写入: " + path);
        }

        void Keep(LogLevel level, string line) => lines.Add(line);
    }

    static void Play(int match)
    {
        RobotDataManager robots = RobotDataManager.Instance;
        Log.Info($"第{match}次,虚拟场次:{robots.PvpVirtual},赛季天数:{robots.PvpDayCount},下一场模版id:{robots.NextId}");
        int group = robots.GetDiffGroupId();
        Log.Info($"难度组Id = {group},人机强度: {string.Join(',', PvpDiffGroup.Get(group)!.DiffId)}");
        bool isWin = CommonUtils.CheckRatio(WinRate);
        Log.Info($"{match} {(isWin ? "战斗结果胜利" : "战斗结果失败")}");
        robots.CheckExpect(isWin);
        if (match % MatchesPerDay == 0) robots.PvpDayCount++;
    }
}
