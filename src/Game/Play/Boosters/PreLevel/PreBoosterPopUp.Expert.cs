using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Play.Boosters.PreLevel;

// The header of an expert level. Whatever fails here, the player can still play.
public sealed partial class PreBoosterPopUp
{
    private const string ExpertTag = "ExpertLevels";

    private IExpertLevelsService ExpertLevels => _with.ExpertLevels;

    private Task UpdateExpertHeader() => Guarded("Error handling expert level header", ExpertTag, () =>
    {
        var level = ExpertLevels.GetCurrentProgress();
        return ExpertLevels.ShouldShowFallbackAnimation(level) ? PlayExpertFallback()
            : ExpertLevels.IsExpertLevel(level) ? ShowExpertHeader(level)
            : HideExpertHeader();
    });

    private Task ShowExpertHeader(int level) => Guarded("Error activating expert level header", ExpertTag, async () =>
    {
        await _expertHeader.ActivateAsync(ExpertLevels.GetCurrentAttemptNumber(), ExpertLevels.GetAllAttemptRewards());
        SignalBus.Get<ExpertLevelPreLevelScreenOpenedSignal>().Invoke(level);
    });

    private Task HideExpertHeader() => Guarded("Error deactivating expert level header", ExpertTag, _expertHeader.DeactivateAsync);

    private Task PlayExpertFallback() => Guarded("Error playing expert fallback animation", Name, async () =>
    {
        var rewards = ExpertLevels.GetAllAttemptRewards();
        ExpertLevels.MarkFallbackAsDone();
        await _expertHeader.PlayFallbackAnimationAsync(rewards);
        await _expertHeader.DeactivateAsync();
    });

    private async Task Guarded(string failure, string tag, Func<Task> show)
    {
        try
        {
            await show();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _with.Logger.Error($"{failure}: {e}", tag);
        }
    }
}
