using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Home.Currency;

/// <summary>
/// The panel at the top that the screens share: profile, lives, coins, settings and badges. Each screen says what of it
/// shows. What the player earns flies to its places.
/// </summary>
public sealed class CurrencyVisualizerContainer(
    CoinVisualizer coins, LifeSystemDataVisualizer lives, Element settings, LobbyProfileButton profile, Element topBadges, Element crown) : Component
{
    // Between these pages of the lobby the panel stands still; beyond them it leaves with the page.
    private const float FirstPage = 1;
    private const float LastPage = 2;

    // Above the display's edge, with all that hangs on the panel.
    private const float PassiveHeight = 560;
    private const float RiseSeconds = 0.3f;

    // What each open screen wants, the latest last. Screens close in any order, so none can remember what was before it.
    private readonly List<(object? Screen, CurrencyPanelVisibility Visibility)> _wishes = [(null, CurrencyPanelVisibility.HiddenVisibility)];

    private IDynamicCurrencyAnimationReferenceFetcher? _places;
    private float _pagePosition = FirstPage;
    private bool _isPinned;
    private float _height;
    private Tween? _rising;

    [Inject]
    public void Initialize(IDynamicCurrencyAnimationReferenceFetcher places) => _places = places;

    /// <summary>What shows now. A change lasts until the screen in front closes.</summary>
    public CurrencyPanelVisibility CurrencyPanelVisibility
    {
        get => _wishes[^1].Visibility;
        set
        {
            _wishes[^1] = (_wishes[^1].Screen, value);
            Apply(value);
        }
    }

    /// <summary>Shows the panel as a screen wants it, until that screen closes or another one opens.</summary>
    public void ShowFor(object screen, CurrencyPanelVisibility visibility)
    {
        _wishes.RemoveAll(wish => wish.Screen == screen);
        _wishes.Add((screen, visibility));
        Apply(visibility);
        ActivateLayout();
    }

    /// <summary>A player who is past the last level wears a crown.</summary>
    public void ActivateLayout() => crown.Active = LevelName.IsRound;

    /// <summary>The screen that the panel shows for has got another place.</summary>
    public void MoveWith(object screen, int sortingOrder)
    {
        var index = _wishes.FindIndex(wish => wish.Screen == screen);
        if (index < 0)
            return;
        _wishes[index] = (screen, _wishes[index].Visibility with { SortingOrder = sortingOrder });
        Apply(CurrencyPanelVisibility);
    }

    public void Release(object screen)
    {
        if (_wishes.RemoveAll(wish => wish.Screen == screen) > 0)
            Apply(CurrencyPanelVisibility);
    }

    public void SetInteractable(bool value) => ((Element)Owner).CatchesTaps = value;

    /// <summary>The pages of the lobby move: 1.5 is half way between the pages 1 and 2.</summary>
    public void OnPageMove(float position)
    {
        _pagePosition = position;
        SlideWithPages();
    }

    /// <summary>Lets the panel stay in place, whichever page of the lobby shows.</summary>
    public void PinToCurrentPage(bool pinned)
    {
        _isPinned = pinned;
        SlideWithPages();
    }

    /// <summary>Brings the panel back to its place.</summary>
    public Tween ActivateDisplayMode() => RiseTo(0);

    /// <summary>Lifts the panel out of sight, for something that needs the display for a while.</summary>
    public Tween ActivatePassiveMode() => RiseTo(PassiveHeight);

    public Vector3 GetCoinPosition() => AtDisplayHeight(coins.Pill.Icon.WorldPosition);

    public Vector3 GetHeartPosition() => AtDisplayHeight(lives.Pill.Icon.WorldPosition);

    /// <summary>Where rewards for the profile fly to; false while its button does not show.</summary>
    public bool TryGetProfileRewardPosition(out Vector3 position)
    {
        position = AtDisplayHeight(profile.RewardPosition);
        return profile.IsActive;
    }

    /// <summary>Where an event's own currency flies to; false while nothing on the display stands for it.</summary>
    public bool TryGetDynamicCurrencyPosition(string currencyName, out Vector3 position)
    {
        var place = _places?.GetCurrencyAnimationReference(currencyName);
        position = place?.WorldPosition ?? default;
        return place != null;
    }

    public bool IsDynamicCurrencyAnimationRegistered(string currencyName) => TryGetDynamicCurrencyPosition(currencyName, out _);

    protected override void OnCreate() => Subscriptions.Of(this).On<EnterEGTSignal>(EnterEGT);

    private void EnterEGT()
    {
        crown.Active = true;
        crown.PopIn();
    }

    private void Apply(CurrencyPanelVisibility visibility)
    {
        Owner.Active = visibility.ShowsAnything;
        var canvas = Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.Screens, visibility.SortingOrder);
        Show(coins.Pill, coins, visibility.ShowCoin);
        Show(lives.Pill, lives, visibility.ShowLife);
        settings.Active = visibility.ShowSettings;
        profile.SetVisible(visibility.ShowSettings);
        topBadges.Active = visibility.ShowTopBadges;
        SlideWithPages();
    }

    // For what stands in front of the pages, the panel is there wherever they are.
    private void SlideWithPages()
    {
        var slides = !_isPinned && _wishes[^1].Screen is Screen screen && UIContainer.Instance?.MenuManager?.CheckIfItIsMenuScreen(screen.GetName()) == true;
        ((Element)Owner).Offset = new(slides ? (Math.Clamp(_pagePosition, FirstPage, LastPage) - _pagePosition) * Display.Size.X : 0, _height);
    }

    private Tween RiseTo(float height)
    {
        _rising?.Kill();
        return _rising = Tween.To(_height, height, RiseSeconds, value =>
        {
            _height = value;
            SlideWithPages();
        }).Ease(Ease.InOutSine).Unscaled().LinkTo(this);
    }

    // What flies in arrives where the panel will be, also while it is still on its way.
    private Vector3 AtDisplayHeight(Vector3 place) => place - new Vector3(0, _height, 0);

    private static void Show(Element part, IScreenElement numbers, bool isShown)
    {
        part.Active = isShown;
        if (isShown)
            numbers.Activate();
        else
            numbers.Deactivate();
    }
}
