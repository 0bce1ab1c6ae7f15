using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.SeasonPass.Path;

// The line, and what it sets off on its way. It runs through each row from 0 to 1.
public sealed partial class QiroPassMissionProgressViewController
{
    private static float StartOf(int missionIndex) => missionIndex == 0 ? FirstElementStartScrollPos : StartScrollPos;

    private static float MiddleOf(int missionIndex) => missionIndex == 0 ? FirstElementMiddleScrollPos : MiddleScrollPos;

    private async Task MoveLine(int from, int missionCount, bool reachesVault, CancellationToken token)
    {
        if (missionCount == 1)
            await ShowOneMissionProgress(from, token);
        else
            await ShowMultipleMissionProgress(from, reachesVault ? VaultIndex - from - 1 : missionCount, reachesVault ? Ease.InSine : Config.MultipleAnimationEase, token);
        if (!reachesVault)
            return;

        await Wait.NextFrame(token);
        var isOverflow = missionCount > 1;
        (isOverflow ? path.Parameters.LastMissionOverflowBarFill : path.Parameters.LastMissionBarFill).ExecuteSafe();
        await Wait.Seconds(Config.LastMissionVaultActivationDuration, token);
        triggerVaultActivation();
        if (isOverflow)
            DisableVaultBarBeforeProgressAnimation(VaultIndex);
    }

    private async Task ShowOneMissionProgress(int missionIndex, CancellationToken token)
    {
        var half = Config.SingleMissionDuration / 2;
        await ScrollMissionPart(StartOf(missionIndex), MiddleOf(missionIndex), Config.EaseInAnimationCurve);
        await ScrollMissionPart(MiddleOf(missionIndex), EndScrollPos, Config.EaseOutAnimationCurve);

        Task ScrollMissionPart(float start, float end, Curve curve) =>
            Play(Tween.To(start, end, half, point => UpdateProgressPointOnScrollView(missionIndex, point)).Ease(curve), token);
    }

    private Task ShowMultipleMissionProgress(int from, int missionCount, Ease ease, CancellationToken token)
    {
        var start = StartOf(from);
        var passed = Tween.To(start, missionCount, Config.MultipleMissionDuration * (missionCount - start), way =>
            UpdateProgressPointOnScrollView(from + (int)way, way - (int)way));
        return Play(passed.Ease(ease), token);
    }

    private void UpdateProgressPointOnScrollView(int missionIndex, float point)
    {
        var vault = VaultIndex;
        if (missionIndex < vault)
            DisableVaultBarBeforeProgressAnimation(missionIndex);

        // As the line crosses the middle of a row, the next one opens.
        if (point >= MiddleOf(missionIndex) && _missionIndexAnimationPassed.Add(missionIndex) && missionIndex < vault - 1)
            path.GetRow(missionIndex + 1)?.PlayUnlockMissionIndexScenario().Forget(QiroPassLiveOpConst.Tag);
        if (missionIndex <= vault - 1)
            ScrollTo(missionIndex, point);
    }
}
