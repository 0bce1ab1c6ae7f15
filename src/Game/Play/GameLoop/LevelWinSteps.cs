using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The steps of a win, by the numbers and names under which they are reported. The win screen tells step 9, and those after 11.</summary>
internal static class LevelWinSteps
{
    public static readonly (int Index, string Name)
        Start = (0, "start"),
        UpdateQiroPass = (1, "update_qiro_pass"),
        SendEarned = (2, "send_earned"),
        ProgressIncreased = (3, "progress_increased"),
        SakuraProgressIncreased = (4, "sakura_progress_increased"),
        InvokeLevelEvent = (5, "invoke_level_event"),
        UpdateFishRace = (6, "update_fish_race"),
        ClosePlayScreen = (7, "close_play_screen"),
        StartWinScreen = (8, "start_win_screen"),
        SendProgressUpdate = (10, "send_progress_update"),
        SendLiveOpsUpdate = (11, "send_liveops_update");

    public static void Tell(params ReadOnlySpan<(int Index, string Name)> steps)
    {
        foreach (var (index, name) in steps)
            SignalBus.Get<LevelWinStepSignal>().Invoke(index, name);
    }
}
