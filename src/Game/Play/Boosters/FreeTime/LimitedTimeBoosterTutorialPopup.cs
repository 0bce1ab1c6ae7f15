/*
 * Lays out one captioned tile per free booster, puts a loose icon over each tile and, on a tap,
 * flies the icons to their buttons while the panel goes. Initialize must run first, since it fills
 * _boosters and _targets, two lists whose entries belong together by index and which the later
 * steps zip. PopIn then places the icons. A tap on a tile, the big button or the dim reaches
 * OnClick, which starts Fly once. Fly closes the view after everything has landed.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.FreeTime;

/// <summary>
/// Shows which boosters are free for a while. A tap sends each to its button; time that waited for this begins when it
/// arrives there.
/// </summary>
public sealed class LimitedTimeBoosterTutorialPopup : PopupViewBase, IPopupDataInitializable<LimitedTimeBoostersTutorialViewData>
{
    public const string Asset = "Popups/LimitedTimeBoosterTutorial";

    /// <summary>
    /// In percent of the screen's width: on a display 1000 wide, 25 units sideways give 2.5 and a
    /// straight flight, 30 give exactly 3 and an arc.
    /// </summary>
    private const int StraightLimitPercentageScreen = 3;
    private const float ButtonAppearAnimationDelay = 0.12f;
    private const float FlyButtonAnimationDelay = 0.12f;

    // The icons stand above the captions of their tiles.
    private static readonly Vector3 AboveCaption = new(0, 22, 0);

    private readonly Slot _places = TargetTransformsContainer.Build();
    private readonly List<LimitedTimeBoosterTutorialButtonController> _icons = [.. Enum.GetValues<BoosterType>().Select(type => new LimitedTimeBoosterTutorialButtonController(type))];

    private IBoosterInventoryService _inventory = null!;
    private IBoosterButtonPositionService _buttons = null!;
    private ILevelRecoveryModeStateProvider _recovery = null!;
    private TimeFormatterFactory _formatters = null!;
    private List<BoosterType> _boosters = [];
    private List<SceneObject> _targets = [];
    private bool _hasIcons;
    private bool _isClicked;

    [Inject]
    public void Inject(IBoosterInventoryService inventory, IBoosterButtonPositionService buttons, ILevelRecoveryModeStateProvider recovery, TimeFormatterFactory formatters) =>
        (_inventory, _buttons, _recovery, _formatters) = (inventory, buttons, recovery, formatters);

    /// <summary>Whether an icon stands so nearly above its button that an arc would look like a wobble.</summary>
    public static bool ShouldBeBezierCurveStraight(Vector3 target, Vector3 initial) => MathF.Abs(target.X - initial.X) * 100 / Display.Size.X < StraightLimitPercentageScreen;

    public void Initialize(LimitedTimeBoostersTutorialViewData data)
    {
        _boosters = data.SortedBoosterTypeList.ConvertAll(booster => booster.BoosterType);
        var formatter = _formatters.Create(TimeFormatterKind.LimitedTimeBoosterFormatter);
        _places.Size = new(860, _boosters.Count > 3 ? 520 : 320);
        // Zip pairs by index and drops what has no partner, so the sorted places must stand in the
        // same order as the boosters.
        _targets = [.. _places.Get<TargetTransformsContainer>()!.GetPositions(_boosters.Count).Order(new LimitedBoosterTutorialTransformComparer())];
        foreach (var (type, target) in _boosters.Zip(_targets))
        {
            var tile = new Tile("icons/gift", OnClick) { Size = new(230), Caption = formatter.Format(_inventory.GetBoosterHandler(type).FreeTime.TotalSeconds) };
            // The loose icon stands here instead, and the tile's own picture would stay behind
            // when that one flies off.
            tile.Icon.Active = false;
            target.Add(tile);
        }

        SignalBus.Get<LimitedTimeBoosterPopupOpenedSignal>().Invoke(new(GetRewardsNameInPopup(), _boosters.Count));
        SetBoostersToTutorialStateOnInitialize();
    }

    public string GetRewardsNameInPopup() => string.Join(", ", _boosters);

    /// <summary>The player has seen them.</summary>
    public void OnClick()
    {
        // Tiles, button and dim all lead here, and a second flight would send the signal and close
        // twice.
        if (_isClicked)
            return;
        _isClicked = true;
        Fly().Forget();
    }

    // The icons are no part of the panel, which goes before they have landed. So they come when it stands still.
    protected override async Task PopIn()
    {
        await base.PopIn();
        // After a long frame the panel stands still before it is laid out.
        await Wait.NextFrame();
        // The pop-up may have been closed or destroyed during the two waits.
        if (!IsClosed && Owner.Exists())
            InitializePositionScaleAndActivationOfButtons();
    }

    /// <summary>
    /// After a tap Fly has already started the panel's exit, so closing has nothing left to play; a
    /// pop-up closed from outside still gets it.
    /// </summary>
    protected override Task PopOut() => _isClicked ? Task.CompletedTask : base.PopOut();

    [Template(Asset)]
    private static SceneObject Build()
    {
        var view = new LimitedTimeBoosterTutorialPopup();
        var popup = MessageLayout.Build(
            view, "FreeBoosters", Text.Of("FREE_BOOSTERS_TITLE", "Yours for free!"), onClose: null,
            view._places,
            MessageLayout.Message(Text.Of("FREE_BOOSTERS_TEXT", "Once in every level until the time is up")),
            new BigButton(Text.Of("FREE_BOOSTERS_TAKE", "Let's go"), view.OnClick));
        popup.Content = [.. view._icons];
        popup.GetBelow<Dim>()!.Clicked += view.OnClick;
        return popup;
    }

    // A restored level would otherwise let a player put the time off for ever, by closing the game over this pop-up.
    private void SetBoostersToTutorialStateOnInitialize()
    {
        if (_recovery.LevelRecoveryModeIsActive)
            _boosters.ForEach(type => _inventory.GetBoosterHandler(type).ShowLimitedTimeTutorial());
    }

    private void InitializePositionScaleAndActivationOfButtons()
    {
        // A tap during PopIn makes Fly place the icons early; when PopIn then gets here, placing
        // them again would throw them back to their tiles in mid-flight.
        if (_hasIcons)
            return;
        _hasIcons = true;
        foreach (var (index, (type, place)) in _boosters.Zip(_targets).Index())
        {
            // A type without an icon is skipped but keeps its index, so the others appear at their
            // usual delay, the third after 0.24.
            if (GetButtonWithBoosterType(type) is not { } icon)
                continue;
            var start = place.WorldPosition + AboveCaption;
            // Whether the path is straight is settled here; Fly later renews only the target.
            icon.SetButtonPositionAndTarget(start, TargetOf(type), ShouldBeBezierCurveStraight(TargetOf(type), start));
            icon.PlayAppearAnimation(ButtonAppearAnimationDelay * index).Forget();
        }
    }

    private LimitedTimeBoosterTutorialButtonController? GetButtonWithBoosterType(BoosterType type)
    {
        // One icon was made for each declared type, so only a value outside the enum finds none.
        var icon = _icons.Find(icon => icon.Type == type);
        if (icon == null)
            CoreLogger.LogError($"GetButtonWithBoosterType cannot convert BoosterType {type}", ErrorTags.Global);
        return icon;
    }

    /// <summary>
    /// A booster whose button has no position sends its icon to the origin.
    /// </summary>
    private Vector3 TargetOf(BoosterType type) => new(_buttons.GetBoosterButtonPosition(type)?.Center ?? Vector2.Zero, 0);

    private async Task Fly()
    {
        InitializePositionScaleAndActivationOfButtons();
        List<Task> flights = [base.PopOut()];
        // Types without an icon fall out before the index is counted, so the take-offs follow each
        // other without a gap: 0, 0.12, 0.24.
        foreach (var (index, icon) in _boosters.Select(GetButtonWithBoosterType).OfType<LimitedTimeBoosterTutorialButtonController>().Index())
        {
            // The button may stand elsewhere by now than when the icon was placed.
            icon.UpdateTargetPosition(TargetOf(icon.Type));
            flights.Add(icon.PlayAnimation(FlyButtonAnimationDelay * index));
        }

        await Task.WhenAll(flights);
        SignalBus.Get<LimitedTimeBoosterPopupClickedSignal>().Invoke(new(GetRewardsNameInPopup()));
        Close();
    }
}
