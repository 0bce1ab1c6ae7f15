/*
 * Decides when the tutorial of each pre-booster is due and builds its canvas. One lowercase id,
 * made from the kind, links the whole path: it names the toggle, the unlock level, the preference
 * that is checked and the button that the canvas step points at.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;

namespace Oravine.Game.Play.Boosters.Tutorials;

/// <summary>A helper is introduced on the way into the level that brings it, and only there.</summary>
public sealed class PreBoosterTutorialFlowService(IConfigDefaultsService configDefaults) : TutorialFlowService
{
    /// <summary>
    /// Bomb, for example, has the id "bomb", the toggle "prebooster_bomb" and the level key
    /// "prebooster_bomb_unlock_level". Two kinds that differ only in case would throw here.
    /// </summary>
    private readonly Dictionary<string, TutorialKeys> _keysById =
        PreboosterConfig.Kinds.Select(IdOf).ToDictionary(id => id, id => new TutorialKeys($"prebooster_{id}", $"prebooster_{id}_unlock_level"));

    public override bool IsSupportedInOfflineMode => true;

    /// <summary>The id of a helper's tutorial, and of its button as a target.</summary>
    public static string IdOf(PreBoosterKind kind) => $"{kind}".ToLowerInvariant();

    public override string[] GetTutorialIdList() => [.. _keysById.Keys];

    /// <summary>
    /// The level must match exactly: with an unlock level of 10 the tutorial is due at progress 9
    /// and no longer at 10. A preference of 1 rules it out, and unknown ids give false.
    /// </summary>
    public override bool IsTutorialActive(string tutorialId) =>
        _keysById.TryGetValue(tutorialId, out var keys)
        && Preferences.Current.GetInt(tutorialId) != 1
        && configDefaults.GetToggle(keys.FeatureToggleKey, false)
        && GetUnlockLevelById(tutorialId) == PlayerData.Progress + 1;

    /// <summary>
    /// Throws for an id that is not in the table; IsTutorialActive checks that first.
    /// </summary>
    public int GetUnlockLevelById(string tutorialId)
    {
        var key = _keysById[tutorialId].UnlockLevelKey;
        return configDefaults.GetClientDefault(key, PreboosterConfig.GetDefaultUnlockLevelByKey(key));
    }

    [Template(TutorialAssetMap.Folder + "bomb")]
    private static SceneObject BuildBomb() => Build(PreBoosterKind.Bomb, "TUTORIAL_PICK_FIREWORK");

    [Template(TutorialAssetMap.Folder + "joker")]
    private static SceneObject BuildJoker() => Build(PreBoosterKind.Joker, "TUTORIAL_PICK_JOKER");

    [Template(TutorialAssetMap.Folder + "extraskateboard")]
    private static SceneObject BuildExtraSkateboard() => Build(PreBoosterKind.ExtraSkateboard, "TUTORIAL_PICK_SKATEBOARD");

    private static SceneObject Build(PreBoosterKind kind, string text) => TutorialCanvas.Build($"{kind} tutorial", new CanvasStep(Text.Of(text), IdOf(kind)));

    private sealed record TutorialKeys(string FeatureToggleKey, string UnlockLevelKey);
}
