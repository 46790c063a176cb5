namespace GamePlay.Battle;

/// <summary>Live on for so many seconds.</summary>
public sealed class BattleModTask_Survive : BattleModTask_Base
{
    float curTime, second;

    public override void FixedUpdate(float deltaTime)
    {
        curTime += deltaTime;
        second += deltaTime;
        bool isReached = curTime >= config.TaskArgs[0];
        if (second < 1 && !isReached) return;
        second -= 1;
        ReportProgress(isReached);
    }

    public override (int Current, int Total) GetProgress() => ((int)curTime, config.TaskArgs[0]);
}
