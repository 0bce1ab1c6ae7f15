/*
 * Draws one slot and carries it between locked, queued and unlocked. The scenarios for state and
 * for difficulty each change one of the two remembered values and redraw from both through Show,
 * so either can change alone. The transitions return tasks for the screen to await and are tied to
 * this element, which lets ResetMotion end them together. After a reset the slot needs UpdateView
 * or one of the league setters to give it the right look, because a reset leaves state and
 * difficulty as they were.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Home.Lobby.Map;

/// <summary>How near a level is to being played.</summary>
public enum LobbyMapLevelPreviewState
{
    /// <summary>
    /// Also the look for a state that has no scenario of its own.
    /// </summary>
    Locked = 0,
    /// <summary>
    /// Has a scenario only when revamped; otherwise UpdateView falls back to Locked.
    /// </summary>
    InQueue = 1,
    /// <summary>
    /// The only state in which the marker can be tapped.
    /// </summary>
    Unlocked = 2,
}

/// <summary>One slot of the map: a level's picture, number and difficulty on a pedestal. An unlocked one starts the level.</summary>
public sealed class LobbyMapLevelPreviewItem : Element
{
    public const string DefaultArt = "valley/preview-unknown";
    public const string EgtArt = "valley/preview-league";

    // A slot changes its look half way to its next place.
    private const float ChangeDelay = 0.6f;

    private readonly Picture _loader;
    private readonly Picture _tick = Marks.Tick(190);
    /// <summary>
    /// Filled once in the constructor and then only looked up. A missing key leads to the Locked or
    /// Normal entry, so those two must stay.
    /// </summary>
    private readonly Dictionary<LobbyMapLevelPreviewState, ScenarioBase> _stateScenarios = [];
    private readonly Dictionary<LevelDifficulty, ScenarioBase> _difficultyScenarios = [];
    /// <summary>
    /// Built in both modes, since PlayUnlockAnimation falls back to it when there is no queue.
    /// </summary>
    private readonly ScenarioBase _lockedToUnlockScenario;
    /// <summary>
    /// These stay null unless revamped.
    /// </summary>
    private readonly ScenarioBase? _unlockedToIdleEGTScenario, _lockedToInQueueScenario, _inQueueToUnlockedScenario;
    private readonly ScenarioBase? _inQueueToUnlockedEGTScenario, _unlockToDisappearScenario;
    /// <summary>
    /// What Show drew last. A scenario that changes only one of the pair passes the other on from
    /// here.
    /// </summary>
    private LobbyMapLevelPreviewState _state;
    private LevelDifficulty _difficulty;

    /// <param name="isRevamped">Whether levels queue before they unlock, and a won one takes its leave.</param>
    public LobbyMapLevelPreviewItem(float width, bool isRevamped) : base("Slot")
    {
        Marker = new(width, PlayButton.Play) { Dock = Side.Bottom, Picture = { Art = DefaultArt } };
        _loader = new("icons/loading", "Loader") { Size = new(width / 3), Active = false, Content = [new LoadingCircle { PlaysOnEnable = true }] };
        (_tick.Anchor, _tick.Offset, _tick.Active) = (Side.Center, new(0, 20), false);
        Marker.Content = [_loader, _tick];
        (Size, Pivot) = (Marker.Size, Side.Bottom);
        Add(Marker);

        // The lambda reads _difficulty when it runs, not when it is built, so one scenario per
        // state serves all difficulties.
        foreach (var state in Enum.GetValues<LobbyMapLevelPreviewState>().Where(state => isRevamped || state != LobbyMapLevelPreviewState.InQueue))
            _stateScenarios[state] = Keep(new Scenario { _ => Show(state, _difficulty) });
        // EGTEligible gets no entry, so UpdateDifficulty shows it as Normal.
        foreach (var difficulty in Enum.GetValues<LevelDifficulty>().Where(difficulty => difficulty != LevelDifficulty.EGTEligible))
            _difficultyScenarios[difficulty] = Keep(new Scenario { _ => Show(_state, difficulty) });
        _lockedToUnlockScenario = ChangeTo(LobbyMapLevelPreviewState.Unlocked, delay: 0);
        if (!isRevamped)
            return;
        _unlockedToIdleEGTScenario = _stateScenarios[LobbyMapLevelPreviewState.Unlocked];
        _lockedToInQueueScenario = ChangeTo(LobbyMapLevelPreviewState.InQueue, ChangeDelay);
        // One scenario under two names: when revamped, eligibility for the league does not change
        // how the unlock looks.
        _inQueueToUnlockedScenario = _inQueueToUnlockedEGTScenario = ChangeTo(LobbyMapLevelPreviewState.Unlocked, ChangeDelay);
        _unlockToDisappearScenario = Keep(new Scenario { _ => Disappear() });
    }

    public LevelMarker Marker { get; }

    /// <summary>The number of the level that it shows; 0 for the league's slot.</summary>
    public int Level { get; private set; }

    /// <param name="levelIndex">The number that the player sees, which counts from 1.</param>
    public void UpdateView(int levelIndex, LevelDifficulty difficulty, LobbyMapLevelPreviewState state, Sprite? previewSprite, bool loaderEnabled)
    {
        // Set at once, because a picture that arrives late is matched against this number.
        Level = levelIndex;
        UpdateSprite(previewSprite);
        // Must follow UpdateSprite, which turns the loader off.
        _loader.Active = loaderEnabled;
        (_stateScenarios.GetValueOrDefault(state) ?? _stateScenarios[LobbyMapLevelPreviewState.Locked]).ExecuteSafe();
        // The state scenario has drawn with the previous difficulty; this draws again with the new
        // one.
        UpdateDifficulty(difficulty);
        (Marker.Number.Text, Marker.HasWords) = ($"{levelIndex}", false);
    }

    /// <summary>None shows the default picture.</summary>
    public void UpdateSprite(Sprite? sprite) => (Marker.Picture.Art, Marker.Picture.Sprite, _loader.Active) = (DefaultArt, sprite, false);

    public void UpdateDifficulty(LevelDifficulty difficulty) =>
        (_difficultyScenarios.GetValueOrDefault(difficulty) ?? _difficultyScenarios[LevelDifficulty.Normal]).ExecuteSafe();

    /// <summary>
    /// Without the queue both choices are null, and the slot goes straight from locked to unlocked
    /// with no delay.
    /// </summary>
    public Task PlayUnlockAnimation(bool isEgtEligible) =>
        ((isEgtEligible ? _inQueueToUnlockedEGTScenario : _inQueueToUnlockedScenario) ?? _lockedToUnlockScenario).ExecuteCommandsSafe();

    public Task PlayUnlockToDisappearAnimation() => _unlockToDisappearScenario.ExecuteCommandsSafe();

    public Task PlayLockedToInQueueAnimation() => _lockedToInQueueScenario.ExecuteCommandsSafe();

    /// <summary>Makes it the slot of the league, which follows the last level.</summary>
    public void SetEgtState(bool unlockedState) => ShowEgt(unlockedState ? _stateScenarios[LobbyMapLevelPreviewState.Unlocked] : null);

    /// <summary>
    /// Shows the league as locked if the slot was not built as revamped, since the scenario is null
    /// then.
    /// </summary>
    public void SetEgtStateRevamp(bool unlockedState) => ShowEgt(unlockedState ? _unlockedToIdleEGTScenario : null);

    /// <summary>Ends what it plays, and undoes it.</summary>
    public void ResetMotion()
    {
        // Stops a pending transition before its callback can call Show with an outdated state. The
        // slot's offset is left to the path's own reset.
        Tweens.Kill(this);
        (Scale, Alpha, Marker.Scale, _tick.Active) = (Vector3.One, 1, Vector3.One, false);
    }

    /// <summary>
    /// Makes the scenario a child of the slot and hands it back, so it can be stored in the same
    /// expression.
    /// </summary>
    private Scenario Keep(Scenario scenario)
    {
        Add(scenario);
        return scenario;
    }

    private void ShowEgt(ScenarioBase? unlocked)
    {
        // Levels count from 1, so a picture still loading for the slot's earlier level can no
        // longer match.
        Level = 0;
        UpdateDifficulty(LevelDifficulty.EGT);
        (Marker.Picture.Art, Marker.Picture.Sprite, Marker.Number.Text, Marker.HasWords, _loader.Active) = (EgtArt, null, Text.Of("LEAGUE_NAME"), true, false);
        (unlocked ?? _stateScenarios[LobbyMapLevelPreviewState.Locked]).ExecuteSafe();
    }

    /// <summary>
    /// The one place that turns state and difficulty into looks. It redraws everything that depends
    /// on them, so repeating a call is harmless.
    /// </summary>
    private void Show(LobbyMapLevelPreviewState state, LevelDifficulty difficulty)
    {
        (_state, _difficulty) = (state, difficulty);
        (Marker.IsLocked, Marker.Tappable) = (state == LobbyMapLevelPreviewState.Locked, state == LobbyMapLevelPreviewState.Unlocked);
        // Other difficulties, the league's included, clear the tag.
        Marker.Tag = difficulty switch
        {
            LevelDifficulty.Hard => Text.Of("LOBBY_MAP_HARD"),
            LevelDifficulty.SuperHard => Text.Of("LOBBY_MAP_SUPER_HARD"),
            LevelDifficulty.Expert => Text.Of("LOBBY_MAP_EXPERT"),
            _ => default,
        };
        // Unlocked wins over difficulty: a hard level is yellow once it can be played, but takes
        // its difficulty's tone while queued or locked.
        Marker.Tone = state switch
        {
            LobbyMapLevelPreviewState.Unlocked => Tone.Yellow,
            LobbyMapLevelPreviewState.InQueue => DifficultyLook.ToneOf(difficulty, Tone.Violet),
            _ => DifficultyLook.ToneOf(difficulty, Tone.Off),
        };
    }

    // Each transition is a single tween, so that a reset leaves no later step behind.
    private Scenario ChangeTo(LobbyMapLevelPreviewState state, float delay) => Keep(new Scenario
    {
        _ => new Sequence().Interval(delay).Callback(() => Show(state, _difficulty)).Append(Marker.PunchScale(new(0.12f), 0.3f, swings: 2)).Unscaled().Of(this),
    });

    /// <summary>
    /// The tick grows until 0.25 s, the slot shrinks from 0.3 to 0.6 s and fades from 0.45 to 0.6
    /// s. The slot stays at scale and alpha 0 until ResetMotion, and untappable until Show runs
    /// again.
    /// </summary>
    private Sequence Disappear()
    {
        (Marker.Tappable, _tick.Active, _tick.Scale) = (false, true, Vector3.Zero);
        return new Sequence()
            .Insert(0, _tick.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
            .Insert(0.3f, this.ScaleTo(0, 0.3f).Ease(Ease.InBack))
            .Insert(0.45f, this.FadeTo(0, 0.15f))
            .Unscaled().Of(this);
    }
}
