/*
 * Keeps the saved super booster record in step with the configuration and passes level results to
 * the handler that counts them. InitializeAsync only subscribes; the handler comes when
 * GameDataLoadedSignal runs OnAppLoad, which notes a disabled feature, updates the record, then
 * builds and starts the handler. Until then Handler is null, level results change nothing and
 * IsReadyToUse is false. The handler and its win strategy get the record through a getter, so they
 * read what the model loads at that moment.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.StateMachines;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>Counts the wins of normal levels towards the super booster, and tells the rest of the game how it stands.</summary>
public sealed class SuperboosterService(
    ILevelResultService levelResults, IConfigDefaultsService toggles, ISaveLoadData<SuperBoosterModel> model, IReadOnlyConfigurationResolver configuration,
    IGameStateManager gameState, IPlayerProgress progress, ILevelRecoveryModeStateProvider recovery, ILogger logger, Container container)
    : ISuperBoosterService, IService
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Empty until OnAppLoad. A repeated load replaces the entry under the same key, so look the
    /// handler up again instead of holding on to it.
    /// </summary>
    private readonly Dictionary<string, SuperBoosterHandler> _superBoosterHandlersByName = [];

    public bool IsReadyToUse =>
        IsFeatureActiveAndUnlocked() && Handler is { } handler && handler.IsActiveState() && gameState.GameState == GameState.NORMALSEQUENCE;

    public SpeederSuperBoosterConfigData? SuperBoosterConfigData =>
        Settings is { } settings ? new(settings.UnlockLevel, settings.WinsRequired, SpeedMultiplier: 1, settings.ShowLockedStateLevel) : null;

    /// <summary>None before the player's data has been loaded.</summary>
    public SuperBoosterHandler? Handler => _superBoosterHandlersByName.GetValueOrDefault(SuperBoosterConsts.SuperChameleon);

    private ViSuperBoosterConfigData? Settings => configuration.AdminConfiguration?.GumbrookGameSettings?.ViSuperBooster;

    public Task InitializeAsync()
    {
        _subscriptions.On<GameDataLoadedSignal>(OnAppLoad);
        levelResults.Register(OnLevelResult);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Dispose();
        levelResults.Unregister(OnLevelResult);
        return Task.CompletedTask;
    }

    /// <summary>Brings the record in line with the configuration, and starts the rules.</summary>
    public void OnAppLoad()
    {
        var record = GetSuperChameleonData();
        // Stands outside the try and the settings check, so a switched-off feature is recorded
        // even when there is no configuration.
        UpdateWasToggledOff(record);
        var settings = Settings;
        var isSetUp = settings != null;
        try
        {
            if (settings != null)
                UpdateDataModel(record, settings);
        }
        catch (Exception e)
        {
            // The handler is still built and registered after a failure, but it is told that it is
            // not set up, just as when the settings are missing.
            isSetUp = false;
            logger.Error($"Could not initialize SuperboosterService properly. Reason: {e}", "Superbooster");
        }

        // Without settings it gets 0 required wins, 0 + 1 as the unlock level and int.MaxValue as
        // the level for the locked state. The toggle is passed as it stands now, while
        // OnLevelResult asks for it again each time.
        var handler = new SuperBoosterHandler(
            new(GetSuperChameleonData, model, settings?.WinsRequired ?? 0, (settings?.UnlockLevel ?? 0) + 1, settings?.ShowLockedStateLevel ?? int.MaxValue,
                PointsToActivate: 0, SuperBoosterThemeData: null, new NonConsecutiveWinTrackStrategy(GetSuperChameleonData), IsFeatureActive()),
            new StateMachine<SuperBoosterState>(container), progress, recovery);
        _superBoosterHandlersByName[SuperBoosterConsts.SuperChameleon] = handler;
        handler.Initialize(isSetUp);
    }

    public void OnReinitialize()
    {
        foreach (var handler in _superBoosterHandlersByName.Values)
            handler.Reinitialize();
    }

    public bool IsFeatureActive() => toggles.GetToggle(SuperBoosterConsts.SuperChameleon, false);

    public bool IsFeatureUnlocked() => GetSuperChameleonData().Unlocked;

    public bool IsFeatureActiveAndUnlocked() => IsFeatureActive() && IsFeatureUnlocked();

    public bool ShouldShowEntryAnimation() => GetSuperChameleonData() is { IsActivated: true, EntryAnimationPlayed: false } record && record.LevelWinStreak == record.LevelsToActivate;

    public void MarkEntryAnimationAsPlayed()
    {
        GetSuperChameleonData().EntryAnimationPlayed = true;
        Save();
    }

    public SuperBoosterAccumulationData GetAccumulationData() => Handler?.GetAccumulationData() ?? default;

    public ISuperBoosterHandler? GetHandlerByName(string name) => _superBoosterHandlersByName.GetValueOrDefault(name);

    public void OnLevelResult(IReadonlyLevelResultData resultData)
    {
        // Wins made while the feature is off, or in other kinds of level, leave the count as it
        // was.
        if (resultData.LevelKind != LevelKind.Normal || !IsFeatureActive())
            return;
        foreach (var handler in _superBoosterHandlersByName.Values)
            handler.OnLevelResult(resultData.LevelResultKind);
    }

    public SuperBooster GetSuperChameleonData() => GetSuperBoosterData(SuperBoosterConsts.SuperChameleon);

    /// <summary>
    /// A name without a record gets an empty one in the loaded data. Nothing is saved here, so it
    /// is stored only with a later Save.
    /// </summary>
    public SuperBooster GetSuperBoosterData(string name)
    {
        var records = model.Load().SuperBoosterByName;
        if (!records.TryGetValue(name, out var record))
            records[name] = record = new();
        return record;
    }

    public void UpdateWasToggledOff(SuperBooster record)
    {
        if (IsFeatureActive())
            return;
        record.WasToggledOff = true;
        Save();
    }

    private void UpdateDataModel(SuperBooster record, ViSuperBoosterConfigData settings)
    {
        var nextLevel = progress.GetProgress() + 1;
        record.LevelsToActivate = settings.WinsRequired;
        record.Unlocked = nextLevel >= settings.UnlockLevel;
        // A changed requirement is settled here. With 5 wins and an active booster, raising it
        // from 5 to 7 deactivates the booster but keeps the 5 wins; lowering it to 3 keeps it
        // active and cuts the count to 3. An inactive booster with 3 wins becomes active when 3
        // are enough.
        if (!record.IsActivated)
            record.IsActivated = record.LevelWinStreak >= record.LevelsToActivate;
        else if (record.LevelWinStreak < settings.WinsRequired)
            record.IsActivated = false;
        else
            record.LevelWinStreak = settings.WinsRequired;
        if (nextLevel < settings.ShowLockedStateLevel)
            record.IsLockedStateShown = false;
        // A booster that is still charged keeps the mark after the feature returns; it goes at a
        // load that finds the booster not activated.
        if (IsFeatureActive() && !record.IsActivated)
            record.WasToggledOff = false;
        Save();
    }

    /// <summary>
    /// Callers change the record they were given and then call this, so it relies on Load returning
    /// the same instance that they changed.
    /// </summary>
    private void Save() => model.Save(model.Load());
}
