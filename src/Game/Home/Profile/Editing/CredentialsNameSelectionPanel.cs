/*
 * Keeps the choice between a regular and a golden name as a draft beside the saved setting, and
 * shows it on two buttons. The panel passes presses to the controller, which refuses gold that the
 * player may not use; each refresh then updates check marks and padlock and raises Changed.
 * Initialize has to come first, since without a controller the panel has no choice to show or
 * save. The saved setting is touched only by Save.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>Whether the name is to be golden, as long as it isn't saved.</summary>
public sealed class CredentialsNameSelectionController
{
    private readonly IPlayerCredentialsService _credentials;
    /// <summary>
    /// Tells a pick that differs from the saved setting from a draft that merely follows it. While
    /// it is set, Refresh doesn't overwrite the draft with the saved value.
    /// </summary>
    private bool _changed;

    public CredentialsNameSelectionController(IPlayerCredentialsService credentials)
    {
        _credentials = credentials;
        Refresh();
    }

    public bool Golden { get; private set; }

    public bool CanUseGoldenName => _credentials.CanUseGoldenName;

    public bool HasChanges => Golden != _credentials.UseGoldenName;

    /// <summary>False for gold that the player may not have.</summary>
    public bool Select(bool golden)
    {
        if (golden && !CanUseGoldenName)
            return false;
        Golden = golden;
        // Worked out after the draft is set, so picking the saved style again cancels the change:
        // with regular saved, gold sets it and regular clears it.
        _changed = HasChanges;
        return true;
    }

    public void Refresh()
    {
        if (!_changed)
            Golden = _credentials.UseGoldenName;
        // Applies to picks too: gold picked while it was allowed falls back to regular once it
        // isn't.
        Golden &= CanUseGoldenName;
    }

    /// <summary>Forgets what was picked.</summary>
    public void Reset()
    {
        _changed = false;
        Refresh();
    }

    /// <summary>
    /// Writes only after a differing pick, and asks once more whether gold is allowed, as that may
    /// have changed since the last Refresh.
    /// </summary>
    public void Save()
    {
        if (_changed)
            _credentials.SetGoldenName(Golden && CanUseGoldenName);
    }
}

/// <summary>The name in both styles, one below the other.</summary>
public sealed class CredentialsNameSelectionPanel : Component
{
    private readonly Subscriptions _subscriptions = new();
    private readonly NameStyleButton _regular;
    private readonly NameStyleButton _golden;
    private CredentialsNameSelectionController? _selection;

    public CredentialsNameSelectionPanel()
    {
        (_regular, _golden) = (new("Regular name", SelectRegular), new("Golden name", SelectGolden));
        Column = new(28, "Names") { Active = false, Padding = new(0, 40), Content = [_regular, _golden, this] };
    }

    public event Action? Changed;

    public Column Column { get; }

    public bool HasChanges => _selection?.HasChanges == true;

    public void Initialize(IPlayerCredentialsService credentials)
    {
        _selection = new(credentials);
        Refresh();
    }

    /// <summary>
    /// A blank name is replaced by the placeholder, so that the two styles can still be compared.
    /// Refresh catches up with changes that came while the panel was hidden.
    /// </summary>
    public void Show(string playerName)
    {
        Text name = string.IsNullOrWhiteSpace(playerName) ? Text.Of("vanity_name_placeholder", "My Name") : playerName;
        _regular.Show(name, isGolden: false);
        _golden.Show(name, isGolden: true);
        Column.Active = true;
        Refresh();
    }

    public void SelectRegular() => Select(golden: false);

    public void SelectGolden() => Select(golden: true);

    public void Save() => _selection?.Save();

    /// <summary>
    /// Perk changes are heard only while the panel is enabled.
    /// </summary>
    protected override void OnEnable()
    {
        _subscriptions.On(SignalBus.Get<PerkActivatedSignal>(), PerkType.GoldenFrameAndName, OnPerkChanged);
        _subscriptions.On(SignalBus.Get<PerkDeactivatedSignal>(), PerkType.GoldenFrameAndName, OnPerkChanged);
    }

    protected override void OnDisable() => _subscriptions.Clear();

    /// <summary>
    /// Gaining or losing the perk drops the unsaved pick, even a regular one, and returns to the
    /// saved style as far as it is allowed.
    /// </summary>
    private void OnPerkChanged()
    {
        _selection?.Reset();
        Refresh();
    }

    /// <summary>
    /// Regular is accepted once there is a controller, so a shake of the golden button normally
    /// means that gold was refused.
    /// </summary>
    private void Select(bool golden)
    {
        if (_selection?.Select(golden) == true)
            Refresh();
        else
            _golden.PunchScale(new(-0.04f, 0.04f, 0), 0.35f, swings: 4).Unscaled();
    }

    /// <summary>
    /// Raises Changed even if the choice is the same, so listeners must bear repeated calls.
    /// </summary>
    private void Refresh()
    {
        if (_selection == null)
            return;
        _selection.Refresh();
        (_regular.IsChosen, _golden.IsChosen) = (!_selection.Golden, _selection.Golden);
        (_regular.IsLocked, _golden.IsLocked) = (false, !_selection.CanUseGoldenName);
        Changed?.Invoke();
    }

    private sealed class NameStyleButton : Button
    {
        private readonly MouldPicture _picture = new();
        private readonly PlayerNameStyle _style = new();
        private readonly Label _name = new() { Inset = new(110, 110, 0, 12), Style = Lettering.OneLine(64), Color = Palette.Plum };
        private readonly Badge _checkmark = Badge.WithIcon("icons/check", Palette.Green);
        private readonly Badge _padlock = Badge.WithIcon("icons/lock", Palette.Mist);

        public NameStyleButton(string name, Action onClick) : base(name, onClick)
        {
            Size = new(820, 172);
            (_checkmark.Anchor, _checkmark.Offset) = (_padlock.Anchor, _padlock.Offset) = (Side.TopRight, new(-18, -14));
            Content = [_name, _checkmark, _padlock];
        }

        /// <summary>
        /// The check mark's visibility is the only record of the choice; Draw reads it to pick the
        /// card.
        /// </summary>
        public bool IsChosen { get => _checkmark.Active; set => _checkmark.Active = value; }

        /// <summary>
        /// Only shows the padlock. A locked button still takes presses, and the controller turns
        /// them down.
        /// </summary>
        public bool IsLocked { set => _padlock.Active = value; }

        public void Show(Text name, bool isGolden)
        {
            _name.Text = name;
            _style.Apply(_name, isGolden);
        }

        protected override void Draw(Painter painter) => _picture.Draw(painter, IsChosen ? Moulds.ChosenCard : Moulds.Card, Rect);
    }
}
