/*
 * Builds and runs the streak quest's page, which is either the map or the explanation. Build makes
 * both halves, and Initialize shows one of them and fills it from a StreakQuestPopupController.
 * Update then fits the cards to the window, runs the countdown and closes a map whose quest has
 * been replaced. Closing goes through one shared task: it cancels the page's token, lets the
 * controller close the explanation, and then closes the page. StreakQuestRewardCard draws a step
 * of the map, and StreakQuestMultiplierTile a rung in the explanation.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Screens.Timers;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.StreakQuest;

/// <param name="IsInfo">The page that explains the quest, in place of the map.</param>
/// <param name="IsFtue">It is part of the player's first meeting with the quest.</param>
public sealed record StreakQuestPopupData(GoldenTileServiceProxy Service, IPopupService PopupService, bool IsInfo, bool IsFtue);

/// <summary>The streak quest's map: the steps with what they bring, the ladder and the time that is left. Another page explains the quest.</summary>
public sealed class StreakQuestPopupView : PopupViewBase, IPopupDataInitializable<StreakQuestPopupData>, IUpdate
{
    private const float SceneryHeight = 560;

    // Where the map begins: below the scenery and the band with the points and the ladder.
    private const float HeaderHeight = SceneryHeight + 272;
    /// <summary>
    /// One ground picture is as high as this many steps, so the scenery keeps pace with the cards.
    /// ResizeCards and CentreStep both rely on it.
    /// </summary>
    private const int CardsOnGround = 8;
    private const int VisibleCardCount = 6;
    private const float GroundWidth = 1445;
    private const float FtueScrollDelay = 0.5f;
    private const float FtueScrollDuration = 2;

    private static readonly Mould Grass = new(Color.Hex("#76CF7C"));
    private static readonly Mould Band = Moulds.Bar with { Radius = 0, Outline = 0, Drop = 10, Blur = 12, DropColor = Palette.Night.WithAlpha(0.5f) };

    /// <summary>
    /// Cancelled when closing begins or the page is destroyed. It ends the layout waits, the scroll
    /// and an explanation still being opened.
    /// </summary>
    private readonly CancellationTokenSource _lifetime = new();
    private readonly Slot _mapView = new("Map") { Inset = default };
    private readonly Slot _infoView = new("Info page") { Inset = default };
    private readonly Row _ladderExample = new(14, "Ladder example");
    private readonly ProgressBar _points = new() { Name = "Points", Size = new(850, 72) };
    private readonly TournamentPopupMultiplierBarComponent _multiplierBar = new(960);
    private readonly ScrollArea _rewardScroll = new(name: "Steps") { Inset = new(0, 0, HeaderHeight, 0) };
    private readonly Column _ground = new(0, "Ground") { Dock = Side.Bottom, Content = [GroundPicture(), GroundPicture(), GroundPicture()] };
    private readonly Column _rewardLayout = new(StreakQuestRewardCard.Spacing, "Cards") { Dock = Side.Bottom };
    private readonly Pill _timer = Pill.Timer();
    private readonly SecondsToWatchFormatHandler _countdown;
    private LiveEventAnalyticsService _analytics = null!;
    private Container _container = null!;
    private StreakQuestPopupController? _controller;
    private bool _isInfo;
    private bool _isFtue;
    private float _viewportHeight;
    /// <summary>
    /// Starts at 1 and not 0, because the scroll handler takes a remainder by it and may run before
    /// the first layout.
    /// </summary>
    private float _groundHeight = 1;
    /// <summary>
    /// The highest value to begin with, so the first countdown can't look like a rise in the time
    /// left.
    /// </summary>
    private int _seconds = int.MaxValue;
    /// <summary>
    /// Holds the one closing run. Later calls of CloseAsync get the same task, and other methods
    /// read a value here as "closing or gone".
    /// </summary>
    private Task? _closing;

    private StreakQuestPopupView() => _countdown = new(_timer.Label);

    [Inject]
    public void Inject(LiveEventAnalyticsService analytics, Container container) => (_analytics, _container) = (analytics, container);

    /// <summary>Shows a ladder of multipliers on any such bar, with the player's rung marked.</summary>
    public static void BindMultiplierBar(TournamentPopupMultiplierBarComponent bar, IReadOnlyList<int> values, int selected)
    {
        // The bar expects missions, so each multiplier becomes one that carries a value and a
        // position.
        List<GenericProgressMission> rungs = [.. values.Select((value, index) => new GenericProgressMission { PointsMultiplier = value, MissionIndex = index })];
        bar.Element.Active = true;
        bar.ShowIdleProgress(new(new() { Missions = rungs }, null, new(selected, 0), RewardRevealAnimation: false, selected));
        ResizeMultiplierBar(bar);
    }

    /// <summary>Fits the bar into the place that holds it.</summary>
    public static void ResizeMultiplierBar(TournamentPopupMultiplierBarComponent bar)
    {
        // Takes the smaller ratio, so the bar fits both ways and keeps its shape. In a place of
        // 960 by 112, a bar of 1200 by 100 gets min(0.8, 1.12) = 0.8.
        var (place, size) = (bar.Element.ParentRect.Size, bar.Element.Size);
        bar.Element.Scale = new(MathF.Min(place.X / size.X, place.Y / size.Y));
    }

    public void Initialize(StreakQuestPopupData data)
    {
        // A second call would build a second controller and add the cards again, so it is ignored.
        if (_controller != null)
            return;
        // Uses the injected analytics service, so Inject has to come before Initialize.
        _controller = new(data, _analytics, _lifetime.Token);
        OnClosed += _controller.ReportClosed;
        (_isInfo, _isFtue) = (data.IsInfo, data.IsFtue);
        (_mapView.Active, _infoView.Active) = (!_isInfo, _isInfo);
        if (_isInfo)
        {
            // The explanation shows the player's real ladder, with the present rung picked out.
            foreach (var (index, multiplier) in _controller.Multipliers.Index())
                _ladderExample.Add(new StreakQuestMultiplierTile().Bind(multiplier, index == _controller.MultiplierIndex));
            return;
        }

        _points.Text = Text.Of("streak_quest_points", "{0} / {1} points", _controller.Points, _controller.Target);
        // With a target of 5, 3 points fill 0.6 of the bar. Max keeps a target of 0 from dividing
        // by zero.
        _points.Value = (float)_controller.Points / Math.Max(1, _controller.Target);
        BindMultiplierBar(_multiplierBar, _controller.Multipliers, _controller.MultiplierIndex);
        BindRewards(_controller.Stages, _controller.CurrentStage);
        // Position 0 is the bottom, where the first step stands.
        if (_isFtue)
            _rewardScroll.NormalizedPosition = Vector2.Zero;
        // Sizes the cards and sets the clock at once, without waiting for the next frame.
        Update();
    }

    public void Update()
    {
        if (_controller == null || _isInfo)
            return;
        // Done on each update, because the window can change its height while the page is open.
        // The method returns early if nothing has changed.
        ResizeCards();
        var before = _seconds;
        // The previous value is kept in before. Time that falls or stands still is the normal case
        // and ends the method below, also at 0.
        _countdown.Update(_seconds = _controller.RemainingSeconds);

        // With more time than before the next quest has begun, and this page shows the old one.
        if (_seconds <= before || _closing != null || !_controller.IsOver)
            return;
        LiveOpsUtility.TellTimeIsUp();
        Close();
    }

    public override async Task ShowAsync()
    {
        await base.ShowAsync();
        // A page closed while it was fading in isn't reported as shown, and so its closing isn't
        // reported either.
        if (_closing == null && !IsClosed)
            _controller?.ReportDisplayed();
    }

    public void OpenInfo() => _controller?.OpenInfoAsync().Forget();

    public override void Close() => CloseAsync().Forget();

    /// <summary>The page that explains the quest goes first.</summary>
    public override Task CloseAsync() => _closing ??= CloseWithChildren();

    /// <summary>Shows a new player the whole way, from the first step to the last.</summary>
    public async Task PlayFtueScroll(CancellationToken cancellationToken)
    {
        // Quick players close the page while it comes in.
        if (_closing != null)
            return;
        // Ends the scroll when the caller cancels or when the page closes, whichever comes first.
        // The caller then gets an OperationCanceledException.
        using var both = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, _lifetime.Token);
        // Movement left over from the player's finger would work against the animation.
        _rewardScroll.StopMovement();
        _rewardScroll.NormalizedPosition = Vector2.Zero;
        await Wait.Seconds(FtueScrollDelay, both.Token);
        await ScrollRewards(0, 1, FtueScrollDuration, both.Token);
    }

    protected override void OnDestroy()
    {
        // A page that goes with the whole game has nothing left to close or report.
        _closing ??= Task.CompletedTask;
        // With _closing set above, a later Close or PlayFtueScroll doesn't reach the disposed
        // source, which would throw.
        _lifetime.Cancel();
        _lifetime.Dispose();
    }

    protected override Task PopIn() => Fade(0, 1, 0.2f);

    protected override Task PopOut() => Fade(1, 0, 0.15f);

    private Task Fade(float from, float to, float seconds)
    {
        // Fades the page as a whole, so the Owner has to be an Element or the cast throws.
        var page = (Element)Owner;
        page.Alpha = from;
        return page.FadeTo(to, seconds).Unscaled().Finished();
    }

    private async Task ScrollRewards(float from, float to, float seconds, CancellationToken token)
    {
        // Killing the tween stops it from moving the steps after a cancellation. WaitAsync then
        // ends the wait itself, whatever the killed tween does.
        using var cancelling = token.Register(() => Tweens.Kill(_rewardScroll));
        await Tween.To(from, to, seconds, place => _rewardScroll.NormalizedPosition = new(0, place)).Ease(Ease.InOutSine).Of(_rewardScroll).Finished().WaitAsync(token);
    }

    // The last step stands at the top.
    private void BindRewards(IReadOnlyList<ImprovedGoldenTileQuestStep> stages, int current)
    {
        // Goes from the last stage to the first, because the column puts the card added first at
        // the top.
        for (var index = stages.Count - 1; index >= 0; index--)
        {
            var card = new StreakQuestRewardCard();
            _rewardLayout.Add(card);
            _container.InjectTree(card);
            // CompareTo gives the card's place. With current 3, index 2 gives -1 (done), 3 gives 0
            // (present) and 4 gives 1 (ahead). The number shown is one higher than the index.
            card.Bind(index + 1, stages[index], index.CompareTo(current));
        }

        CentreStep(stages.Count, current).Forget();
    }

    // The column has its size only after a layout.
    private async Task CentreStep(int count, int current)
    {
        await Wait.Frames(2, _lifetime.Token);
        // The introduction sets its own place at the bottom, and centring would disturb its
        // scroll.
        if (_isFtue)
            return;
        // Dividing the ground's height by its number of cards gives one card with its spacing.
        var (step, view) = (_groundHeight / CardsOnGround, _rewardScroll.Rect.Height);
        // The room is how far the content can scroll. Ten steps of 200 in a view of 1200 leave
        // 800.
        var room = count * step - view;
        // Puts the middle of the present step in the middle of the view. With those numbers, index
        // 4 gives (900 - 600) / 800 = 0.375. Index 0 would give a negative place and index 9 one
        // above 1, so both are clamped to an end. If everything fits, 0 is used.
        _rewardScroll.NormalizedPosition = new(0, room > 0 ? Math.Clamp(((current + 0.5f) * step - view / 2) / room, 0, 1) : 0);
    }

    /// <summary>A window of any height shows the same number of steps, until they would be too low.</summary>
    private void ResizeCards()
    {
        var view = _rewardScroll.Rect.Height;
        // Before the first layout the height is 0 and nothing can be worked out. Differences under
        // 0.1 are ignored, so the cards aren't sized anew each frame.
        if (view <= 0 || MathF.Abs(view - _viewportHeight) < 0.1f)
            return;
        // Both are read before they are overwritten or upset by the new sizes.
        var (place, isFirst) = (_rewardScroll.NormalizedPosition, _viewportHeight == 0);
        _viewportHeight = view;
        // A view of 1200 gives 1200 / 6 - 16 = 184. A view of 900 would give 134, so the least
        // height of 180 is taken and fewer than six steps fit.
        var height = MathF.Max(StreakQuestRewardCard.LeastHeight, view / VisibleCardCount - StreakQuestRewardCard.Spacing);
        foreach (var card in _rewardLayout.Children.OfType<StreakQuestRewardCard>())
            card.SetHeight(height);
        // Must change along with the cards, or the ground would slip against them and CentreStep
        // would count with an old step size.
        _groundHeight = CardsOnGround * (height + StreakQuestRewardCard.Spacing);
        foreach (var ground in _ground.Children.OfType<Picture>())
            (ground.Size, ground.MinSize) = (new(GroundWidth, _groundHeight), new(GroundWidth, _groundHeight));
        // On the first pass there is no place to keep: Initialize or CentreStep sets it.
        if (!isFirst)
            KeepPlace(place).Forget();
    }

    private async Task KeepPlace(Vector2 place)
    {
        // The new card sizes take effect in a layout, so the old place is set again a frame later.
        await Wait.Frames(1, _lifetime.Token);
        _rewardScroll.NormalizedPosition = place;
    }

    private async Task CloseWithChildren()
    {
        // Cancelled first, so that an explanation still being opened is given up and the
        // controller needn't wait for it to appear.
        _lifetime.Cancel();
        try
        {
            if (_controller != null)
                await _controller.CloseAsync();
        }
        finally
        {
            // The page closes even when closing the explanation fails; the exception still reaches
            // whoever awaits the task.
            await base.CloseAsync();
        }
    }

    [Template(StreakQuestPopupFlow.ResourcePath)]
    private static SceneObject Build()
    {
        var view = new StreakQuestPopupView();
        view._rewardScroll.Content = [view._rewardLayout];
        // Makes three pictures look like endless ground. The offset starts over after each
        // picture's height: at a height of 1600, -1700 becomes -100, which looks the same because
        // the pictures are alike.
        view._rewardScroll.Moved += () => view._ground.Offset = new(0, view._rewardLayout.Offset.Y % view._groundHeight);
        view._mapView.Content =
        [
            new Dim(),
            new PlayArea
            {
                new ClipArea("Meadow") { Inset = default, Content = [new Plate(Grass) { Inset = default }, view._ground] },
                view._rewardScroll,
                new Plate(Band, "Progress")
                {
                    AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Offset = new(0, -SceneryHeight), Size = new(0, HeaderHeight - SceneryHeight),
                    Content =
                    [
                        view._points.At(Side.Top, 20, -54), new Picture("icons/golden-tile") { Size = new(112), Shadow = 5 }.At(Side.TopLeft, 96, -34),
                        new Slot("Ladder") { Size = new(960, 112), Content = [view._multiplierBar.Element] }.At(Side.Top, 0, -148),
                    ],
                },
                new SceneryHeader("headers/streak", SceneryHeight),
                new Headline(Text.Of("STREAK_QUEST_TITLE")).At(Side.Top, 0, -76),
                view._timer.At(Side.Top, 14, 33 - SceneryHeight),
                Named(SmallButton.WithIcon("icons/about", view.OpenInfo, Tone.Blue), "Info").At(Side.TopLeft, 36, -68),
                new CloseButton(view.Close).At(Side.TopRight, -36, -68),
            },
        ];
        view._infoView.Content =
        [
            MessageLayout.PageWithScenery("Rules", Text.Of("STREAK_QUEST_TITLE"), view.Close, "headers/streak",
            [
                Rule("icons/golden-tile", "STREAK_QUEST_INFO_WIN"), Rule("icons/flame", "STREAK_QUEST_INFO_ROW"), view._ladderExample,
                Rule("icons/chest-red", "STREAK_QUEST_INFO_STEPS"),
                new BigButton(Text.Of("STREAK_QUEST_GOT_IT"), view.Close) { Name = "Got it" },
            ]),
        ];
        // The view is itself a child of the page, next to the two halves that it switches between.
        return new Slot("Streak quest page") { Inset = default, Content = [view._mapView, view._infoView, view] };
    }

    private static Picture GroundPicture() => new("streak/ground");

    /// <summary>
    /// Sets the name and hands the same element back, so it can be named in the middle of a content
    /// list.
    /// </summary>
    private static T Named<T>(T element, string name) where T : Element
    {
        element.Name = name;
        return element;
    }

    /// <summary>
    /// Lays out one line of the explanation, with the picture first and then a text that wraps at
    /// 600 and grows downwards.
    /// </summary>
    private static Row Rule(string picture, string text) => new(30)
    {
        Content =
        [
            new Picture(picture) { Size = new(150), MinSize = new(150), KeepShape = true, Shadow = 8 },
            new Label(Text.Of(text)) { Size = new(600, 0), MinSize = new(600, 0), FitHeight = true, Style = Lettering.Plain(46) with { Align = TextAlign.Left, EvenLines = true }, Color = Palette.Plum },
        ],
    };
}

/// <summary>One step on the map, with what it brings until it is done.</summary>
public sealed class StreakQuestRewardCard : Element
{
    public const float LeastHeight = 180;
    /// <summary>
    /// Also part of the sums in ResizeCards, where a step is the card's height plus this gap.
    /// </summary>
    public const float Spacing = 16;

    private readonly RewardsHolderView _rewardsHolder = RewardHolders.Pile(150, new(310, 150));
    private readonly Plate _prize = new(Moulds.PaleCard, "Prize") { Size = new(330, 170) };

    public StreakQuestRewardCard() : base("Step")
    {
        // Gives the card a usable height until the map's first ResizeCards.
        SetHeight(LeastHeight);
        _prize.Add(_rewardsHolder.Element);
        Add(_prize);
    }

    public void SetHeight(float height) => (Size, MinSize) = (new(900, height), new(900, height));

    /// <param name="place">Below 0 for a step that is done, 0 for the present one.</param>
    public void Bind(int number, ImprovedGoldenTileQuestStep stage, int place)
    {
        // Being done counts before having a chest, so a reached chest step shows the plain reached
        // stone.
        var stone = place < 0 ? "streak/step-reached" : stage.chestType != ChestType.None ? "streak/step-chest" : "streak/step-ahead";
        Name = $"Step {number}";
        // The way winds from side to side.
        var side = number % 2 == 0 ? 1 : -1;
        // Odd steps have their stone on the left and even ones on the right, with the prize on the
        // opposite side: step 1 has them at -190 and 240. The stone and the label are added anew
        // here, so a card is to be bound once.
        Add(new Picture(stone) { Size = new(392, 176), Offset = new(side * 190, -20) });
        Add(new Label($"{number}") { Size = new(200, 90), Offset = new(side * 190, -14), Style = Lettering.Edged(place == 0 ? 74 : 58) });
        _prize.Active = place >= 0;
        // A done step gets a tick and hides its prize, so no rewards are set.
        if (place < 0)
        {
            Add(new Picture("icons/tick") { Size = new(84), Offset = new(side * 300, 44) });
            return;
        }

        (_prize.Mould, _prize.Offset) = (place == 0 ? Moulds.ChosenCard : Moulds.PaleCard, new(side * -240, 0));
        // Comes last, when the prize is known to be visible.
        _rewardsHolder.SetRewards(StreakQuestRewards.OnCard(stage));
    }
}

/// <summary>One rung of the ladder by itself.</summary>
public sealed class StreakQuestMultiplierTile : Plate
{
    private static readonly Mould Normal = new(Tone.Calm) { Radius = 34, Lip = 10, Outline = 0 };
    private static readonly Mould Selected = new(Tone.Yellow) { Radius = 34, Lip = 10 };

    private readonly Label _valueLabel = new(name: "Value") { Inset = new(0, 0, 0, 10) };

    public StreakQuestMultiplierTile() : base(Normal, "Multiplier")
    {
        (Size, MinSize) = (new(130, 96), new(130, 96));
        Add(_valueLabel);
    }

    /// <summary>
    /// Sets the look and the text without adding elements, so a tile can be bound again. Returning
    /// the tile lets the caller create, bind and add it in one expression.
    /// </summary>
    public StreakQuestMultiplierTile Bind(int value, bool selected)
    {
        (Mould, _valueLabel.Style) = selected ? (Selected, Lettering.On(Tone.Yellow, 50)) : (Normal, Lettering.On(Tone.Calm, 44));
        _valueLabel.Text = $"×{value}";
        return this;
    }
}
