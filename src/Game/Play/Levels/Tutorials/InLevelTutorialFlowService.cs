using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels.Tutorials;

/// <summary>A tutorial that is due, and its view.</summary>
public sealed record InLevelTutorialGameActionData(string FeatureToggleName, IAsset TutorialViewPrefab);

/// <summary>Finds the tutorial that the configuration places at a moment of the running level. Each opens once in a run of the program.</summary>
public interface IInlevelTutorialFlowService
{
    IReadOnlyList<string> ShownTutorials { get; }

    /// <param name="splitIndex">The board within the level, counted from 0.</param>
    bool CanShowTutorial(int splitIndex, int triggerCount, [NotNullWhen(true)] out InLevelTutorialGameActionData? tutorialGameActionData);

    void SetTutorialShown(string featureConfigName);

    void ResetTutorialShown();
}

public sealed class InLevelTutorialFlowService(
    IInLevelTutorialDataProvider provider, IConfigDefaultsService toggles, IPlayerProgress progress, InLevelTutorialSettings settings,
    IGameStateManager gameState, ILogger logger) : IInlevelTutorialFlowService
{
    internal const string LogTag = "InLevelTutorial";

    private readonly List<string> _shownTutorials = [];

    public IReadOnlyList<string> ShownTutorials => _shownTutorials;

    public bool CanShowTutorial(int splitIndex, int triggerCount, [NotNullWhen(true)] out InLevelTutorialGameActionData? tutorialGameActionData)
    {
        tutorialGameActionData = null;
        if (gameState.GameState != GameState.NORMALSEQUENCE || provider.DataByFeatureToggleName is not { } triggers)
            return false;

        var moment = (progress.GetProgress() + 1, splitIndex + 1, triggerCount);
        foreach (var (name, trigger) in triggers)
        {
            if (!toggles.GetToggle(name, false) || _shownTutorials.Contains(name) || (trigger.LevelIndex, trigger.SplitIndex, trigger.TriggerTileCount) != moment)
                continue;

            if (FindView(name) is not { } view)
            {
                logger.Error(
                    $"Failed to create tutorial due to missing prefab. Feature toggle name: {name} level index: {trigger.LevelIndex} "
                    + $"split index: {trigger.SplitIndex} trigger tile count: {trigger.TriggerTileCount}", LogTag);
                return false;
            }

            tutorialGameActionData = new(name, view);
            return true;
        }

        return false;
    }

    public void SetTutorialShown(string featureConfigName) => _shownTutorials.Add(featureConfigName);

    public void ResetTutorialShown() => _shownTutorials.Clear();

    private IAsset? FindView(string name) => name switch
    {
        "ftue_gameplay_tutorial" => settings.GameplayTutorialPrefab,
        "ftue_holder_alert_tutorial" => settings.HolderTutorialPrefab,
        _ => null,
    };
}
