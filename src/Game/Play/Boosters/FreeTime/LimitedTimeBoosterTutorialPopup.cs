using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.Inventory;

namespace Oravine.Game.Play.Boosters.FreeTime;

/// <summary>The boosters that are free for a while now, in the order of their buttons.</summary>
public sealed record LimitedTimeBoostersTutorialViewData(IReadOnlyList<BoosterInventoryHandler> Boosters);

/// <summary>
/// Shows which boosters are free for a while. A tap sends each to its button; time that waited for this begins when it
/// arrives there.
/// </summary>
public sealed class LimitedTimeBoosterTutorialPopup : PopupViewBase, IPopupDataInitializable<LimitedTimeBoostersTutorialViewData>
{
    public const string Asset = "Popups/LimitedTimeBoosterTutorial";

    private const float FlightSeconds = 0.6f;
    private const float Apart = 0.12f;

    private readonly Row _row = new(36, "Boosters") { Size = new(860, 300) };
    private readonly List<(BoosterInventoryHandler Handler, Tile Tile)> _boosters = [];

    private IBoosterButtonPositionService _buttons = null!;
    private TimeFormatterFactory _formatters = null!;
    private bool _isClicked;

    private string RewardItems => string.Join(", ", _boosters.Select(booster => booster.Handler.Type));

    [Inject]
    public void Inject(IBoosterButtonPositionService buttons, TimeFormatterFactory formatters) => (_buttons, _formatters) = (buttons, formatters);

    public void Initialize(LimitedTimeBoostersTutorialViewData data)
    {
        var formatter = _formatters.Create(TimeFormatterKind.LimitedTimeBoosterFormatter);
        foreach (var handler in data.Boosters)
        {
            var tile = new Tile(GiftLook.IconOf(new(1, (int)handler.Type, GiftType.Booster)), OnClick)
            {
                Size = new(data.Boosters.Count > 3 ? 190 : 250), Caption = formatter.Format(handler.FreeTime.TotalSeconds),
            };
            // Above the caption.
            (tile.Icon.AnchorMin, tile.Icon.AnchorMax) = (new(0.2f, 0.32f), new(0.8f, 0.92f));
            _row.Add(tile);
            _boosters.Add((handler, tile));
        }

        SignalBus.Get<LimitedTimeBoosterPopupOpenedSignal>().Invoke(new(RewardItems, _boosters.Count));
    }

    /// <summary>The player has seen them.</summary>
    public void OnClick()
    {
        if (_isClicked)
            return;
        _isClicked = true;
        SignalBus.Get<LimitedTimeBoosterPopupClickedSignal>().Invoke(new(RewardItems));
        Close();
    }

    protected override Task PopIn()
    {
        for (var i = 0; i < _boosters.Count; i++)
        {
            _boosters[i].Tile.Scale = Vector3.Zero;
            _boosters[i].Tile.ScaleTo(1, 0.35f).Delay(0.15f + i * Apart).Ease(Ease.OutBack).Unscaled();
        }

        return base.PopIn();
    }

    protected override Task PopOut() =>
        _isClicked ? Task.WhenAll([.. _boosters.Select((booster, index) => Fly(booster.Handler, booster.Tile, index * Apart)), base.PopOut()]) : base.PopOut();

    [Template(Asset)]
    private static SceneObject Build()
    {
        var view = new LimitedTimeBoosterTutorialPopup();
        var popup = MessageLayout.Build(
            view, "FreeBoosters", Text.Of("FREE_BOOSTERS_TITLE", "Yours for free!"), onClose: null,
            view._row,
            MessageLayout.Message(Text.Of("FREE_BOOSTERS_TEXT", "Once in every level until the time is up")),
            new BigButton(Text.Of("FREE_BOOSTERS_TAKE", "Let's go"), view.OnClick));
        popup.GetBelow<Dim>()!.Clicked += view.OnClick;
        return popup;
    }

    // The panel goes at once, so a picture of its own flies: up a little, and down to the button in an arc.
    private async Task Fly(BoosterInventoryHandler handler, Tile tile, float delay)
    {
        var start = tile.WorldPosition;
        var end = _buttons.GetBoosterButtonPosition(handler.Type) is { } button ? new Vector3(button.Center, start.Z) : start;
        var picture = new Picture(tile.Icon.Art) { Size = new(190), Shadow = 10, Tappable = false };
        Owner.Add(picture);
        (picture.WorldPosition, tile.Icon.Alpha) = (start, 0);
        picture.ScaleTo(1.2f, 0.2f).Delay(delay).Ease(Ease.OutBack).Unscaled();
        picture.ScaleTo(0.6f, FlightSeconds - 0.2f).Delay(delay + 0.2f).Ease(Ease.InQuad).Unscaled();
        var peak = new Vector3(start.X + (start.X - end.X) * 0.2f, start.Y + 160, start.Z);
        await picture.MoveAlong([peak, end], FlightSeconds).Delay(delay).Ease(Ease.InOutQuad).Unscaled().Finished();
        picture.Destroy();
        SoundManager.Instance?.PlaySoundFx(SoundFxType.GiftSound);
        handler.ShowLimitedTimeTutorial();
        SignalBus.Get<PlayBoosterButtonTimerTutorialAnimationSignal>().Invoke(handler.Type);
    }
}
