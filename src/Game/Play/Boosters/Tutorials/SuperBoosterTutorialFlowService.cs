/*
 * Offers the super booster's explanation in the lobby or the normal sequence, once the feature is
 * active and unlocked, and stores that it was shown through the booster's handler. A companion
 * component asks the same flow service for that handler to fill the number of wins into a text.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters.SuperBooster;

namespace Oravine.Game.Play.Boosters.Tutorials;

/// <summary>The super booster is explained once, when it has opened. Its own record keeps the flag.</summary>
public sealed class SuperBoosterTutorialFlowService(ISuperBoosterService superBooster, IGameStateManager gameState) : TutorialFlowService
{
    /// <summary>
    /// Finds a handler only if it equals the key under which SuperboosterService stores it.
    /// </summary>
    private const string HandlerName = "vi_super_booster";

    public override bool IsSupportedInOfflineMode => true;

    public ISuperBoosterHandler? Handler => superBooster.GetHandlerByName(HandlerName);

    public override string[] GetTutorialIdList() => [TutorialIdMap.SuperBoosterInfo];

    /// <summary>
    /// Without a handler the last comparison is null == false, which is false, so no tutorial is
    /// offered before the player's data has loaded.
    /// </summary>
    public override bool IsTutorialActive(string tutorialId) =>
        gameState.GameState is GameState.NORMALSEQUENCE or GameState.LOBBY
        && superBooster.IsFeatureActiveAndUnlocked()
        && tutorialId == TutorialIdMap.SuperBoosterInfo
        && Handler?.GetTutorialState(tutorialId) == false;

    public override void SaveTutorialAsShown(string tutorialId) => Handler?.SetTutorialState(tutorialId, true);
}

/// <summary>Puts the number of wins that fill the super booster into a text of its tutorial.</summary>
public sealed class SuperBoosterLocalizationSetter(LocalizedText? textToLocalize) : Component
{
    private SuperBoosterTutorialFlowService _superBooster = null!;

    [Inject]
    public void Construct(SuperBoosterTutorialFlowService superBooster) => _superBooster = superBooster;

    /// <summary>
    /// The text keeps its own key and passes its present words along; without a key or a handler it
    /// stays unchanged.
    /// </summary>
    protected override void OnStart()
    {
        if (textToLocalize is { LocalizedKey.Length: > 0 } text && _superBooster.Handler is { } handler)
            text.SetLocalization(text.LocalizedKey, $"{text.Text}", handler.GetLevelToActivate());
    }
}
