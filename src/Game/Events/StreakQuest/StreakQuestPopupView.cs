using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Events.StreakQuest;

/// <param name="IsInfo">The page that explains the quest, in place of the map.</param>
/// <param name="IsFtue">It is part of the player's first meeting with the quest.</param>
public sealed record StreakQuestPopupData(GoldenTileServiceProxy Service, IPopupService PopupService, bool IsInfo, bool IsFtue);

/// <summary>The streak quest's map: the steps with what they bring, the ladder and the time that is left. Another page explains the quest.</summary>
public sealed class StreakQuestPopupView : PopupViewBase, IPopupDataInitializable<StreakQuestPopupData>, IUpdate
{
    private const float HeaderHeight = 560;
    private const float FtueScrollDelay = 0.5f;
    private const float FtueScrollDuration = 2;

    private readonly CancellationTokenSource _lifetime = new();
    private readonly Slot _mapView = new("Map") { Inset = default };
    private readonly Slot _infoView = new("Info page") { Inset = default };
    private readonly Label _progressLabel = new(name: "Points") { Size = new(700, 70), Style = Lettering.Edged(52) };
    private readonly MultiplierLadder _multiplierBar = new(860, 100);
    private readonly ScrollArea _rewardScroll = new(name: "Steps") { Inset = new(0, 0, HeaderHeight, 0) };
    private readonly Column _rewardLayout = new(StreakQuestRewardCard.Spacing, "Cards") { Dock = Side.Bottom };
    private readonly Pill _timer = Pill.Timer();
    private readonly SecondsToWatchFormatHandler _countdown;
    private LiveEventAnalyticsService _analytics = null!;
    private Container _container = null!;
    private StreakQuestPopupData? _data;
    private StreakQuestPopupReports? _reports;
    private IPopupView? _infoPopup;
    private bool _isOpeningInfo;
    private Task? _closing;

    private StreakQuestPopupView() => _countdown = new(_timer.Label);

    [Inject]
    public void Inject(LiveEventAnalyticsService analytics, Container container) => (_analytics, _container) = (analytics, container);

    public void Initialize(StreakQuestPopupData data)
    {
        if (_data != null)
            return;
        _data = data;
        _reports = new(data, _analytics);
        OnClosed += _reports.ReportClosed;
        (_mapView.Active, _infoView.Active) = (!data.IsInfo, data.IsInfo);
        if (data.IsInfo)
            return;
        var quest = data.Service;
        _progressLabel.Text = Text.Of("streak_quest_points", "{0} / {1} points", quest.GetGoldenTile(), quest.GetCurrentStepTargetGoldenTileCount());
        _multiplierBar.Show(quest.GetStreakQuestMultipliers(), quest.GetStreakQuestMultiplierIndex());
        BindRewards(quest.GetStreakQuestStages(), Math.Max(0, quest.GetCurrentGoldenTileQuestStepIndex()));
        if (data.IsFtue)
            _rewardScroll.NormalizedPosition = Vector2.Zero;
        Update();
    }

    public void Update()
    {
        if (_data is { IsInfo: false } data)
            _countdown.Update(data.Service.GetRemainingDurationAsSeconds());
    }

    public override async Task ShowAsync()
    {
        await base.ShowAsync();
        if (_closing == null && !IsClosed)
            _reports?.ReportDisplayed();
    }

    public void OpenInfo() => OpenInfoAsync().Forget();

    public override void Close() => CloseAsync().Forget();

    /// <summary>The page that explains the quest goes first.</summary>
    public override Task CloseAsync() => _closing ??= CloseWithChildren();

    /// <summary>Shows a new player the whole way, from the first step to the last.</summary>
    public async Task PlayFtueScroll(CancellationToken cancellationToken)
    {
        using var both = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, _lifetime.Token);
        _rewardScroll.StopMovement();
        _rewardScroll.NormalizedPosition = Vector2.Zero;
        await Wait.Seconds(FtueScrollDelay, both.Token);
        var way = Tween.To(0, 1, FtueScrollDuration, place => _rewardScroll.NormalizedPosition = new(0, place)).Ease(Ease.InOutSine).Of(_rewardScroll);
        using var cancelling = both.Token.Register(() => Tweens.Kill(_rewardScroll));
        await way.Finished().WaitAsync(both.Token);
    }

    protected override void OnDestroy()
    {
        _lifetime.Cancel();
        _lifetime.Dispose();
    }

    protected override Task PopIn() => Fade(0, 1, 0.2f);

    protected override Task PopOut() => Fade(1, 0, 0.15f);

    private Task Fade(float from, float to, float seconds)
    {
        var page = (Element)Owner;
        page.Alpha = from;
        return page.FadeTo(to, seconds).Unscaled().Finished();
    }

    // The last step stands at the top.
    private void BindRewards(IReadOnlyList<ImprovedGoldenTileQuestStep> stages, int current)
    {
        for (var index = stages.Count - 1; index >= 0; index--)
        {
            var card = new StreakQuestRewardCard();
            _rewardLayout.Add(card);
            _container.InjectTree(card);
            card.Bind(index + 1, stages[index], index.CompareTo(current));
        }

        var (height, view) = (stages.Count * (StreakQuestRewardCard.Height + StreakQuestRewardCard.Spacing), Display.Size.Y - HeaderHeight);
        var room = height - view;
        var place = room > 0 ? ((current + 0.5f) * (StreakQuestRewardCard.Height + StreakQuestRewardCard.Spacing) - view / 2) / room : 0;
        CentreStep(Math.Clamp(place, 0, 1)).Forget();
    }

    // The column has its size only after a layout.
    private async Task CentreStep(float place)
    {
        await Wait.NextFrame(_lifetime.Token);
        if (_data is { IsFtue: false })
            _rewardScroll.NormalizedPosition = new(0, place);
    }

    private async Task OpenInfoAsync()
    {
        if (_isOpeningInfo || _closing != null || _infoPopup is { IsClosed: false })
            return;
        _isOpeningInfo = true;
        _infoPopup = await _data!.PopupService.ShowAsync(StreakQuestPopupFlow.Asset, _data with { IsInfo = true }, _lifetime.Token);
        _isOpeningInfo = false;
    }

    private async Task CloseWithChildren()
    {
        _lifetime.Cancel();
        try
        {
            if (_infoPopup is { IsClosed: false } info)
                await info.CloseAsync();
        }
        finally
        {
            await base.CloseAsync();
        }
    }

    [Template(StreakQuestPopupFlow.ResourcePath)]
    private static SceneObject Build()
    {
        var view = new StreakQuestPopupView();
        view._rewardScroll.Content = [view._rewardLayout];
        view._mapView.Content =
        [
            new Picture("streak/ground") { Inset = default },
            new PlayArea
            {
                view._rewardScroll,
                new SceneryHeader("headers/streak", HeaderHeight),
                new Headline(Text.Of("STREAK_QUEST_TITLE")).At(Side.Top, 0, -76),
                view._timer.At(Side.Top, 14, -250),
                view._progressLabel.At(Side.Top, 0, -336),
                new Plate(Moulds.Bar, "Ladder") { Size = new(930, 134), Content = [view._multiplierBar] }.At(Side.Top, 0, -420),
                Named(SmallButton.WithIcon("icons/about", view.OpenInfo, Tone.Blue), "Info").At(Side.TopLeft, 36, -68),
                new CloseButton(view.Close).At(Side.TopRight, -36, -68),
            },
        ];
        var panel = new Panel(Text.Of("STREAK_QUEST_TITLE"), view.Close) { Size = new(960, 1330) };
        panel.AddScenery("headers/streak", 445);
        panel.Add(new Column(40)
        {
            Dock = Side.Top, Offset = new(0, -490),
            Content =
            [
                Rule("icons/golden-tile", "STREAK_QUEST_INFO_WIN"), Rule("icons/flame", "STREAK_QUEST_INFO_ROW"), Rule("icons/chest-red", "STREAK_QUEST_INFO_STEPS"),
                new BigButton(Text.Of("STREAK_QUEST_GOT_IT"), view.Close) { Name = "Got it" },
            ],
        });
        view._infoView.Content = [new Dim(), panel];
        return new Slot("Streak quest page") { Inset = default, Content = [view._mapView, view._infoView, view] };
    }

    private static T Named<T>(T element, string name) where T : Element
    {
        element.Name = name;
        return element;
    }

    private static Row Rule(string picture, string text) => new(30)
    {
        Content =
        [
            new Picture(picture) { Size = new(150), MinSize = new(150), KeepShape = true, Shadow = 8 },
            new Label(Text.Of(text)) { Size = new(600, 0), MinSize = new(600, 0), FitHeight = true, Style = Lettering.Plain(46), Color = Palette.Plum },
        ],
    };
}

/// <summary>One step on the map, with what it brings until it is done.</summary>
public sealed class StreakQuestRewardCard : Element
{
    public const float Height = 230;
    public const float Spacing = 16;

    private readonly RewardsHolderView _rewardsHolder = RewardHolders.Row(110, 8);
    private readonly Plate _prize = new(Moulds.PaleCard, "Prize") { Size = new(400, 160) };

    public StreakQuestRewardCard() : base("Step")
    {
        (Size, MinSize) = (new(900, Height), new(900, Height));
        _prize.Add(_rewardsHolder.Element);
        Add(_prize);
    }

    /// <param name="place">Below 0 for a step that is done, 0 for the present one.</param>
    public void Bind(int number, ImprovedGoldenTileQuestStep stage, int place)
    {
        var stone = place < 0 ? "streak/step-reached" : stage.chestType != ChestType.None ? "streak/step-chest" : "streak/step-ahead";
        Name = $"Step {number}";
        // The way winds from side to side.
        var side = number % 2 == 0 ? 1 : -1;
        Add(new Picture(stone) { Size = new(392, 176), Offset = new(side * 190, -20) });
        Add(new Label($"{number}") { Size = new(200, 90), Offset = new(side * 190, -14), Style = Lettering.Edged(place == 0 ? 74 : 58) });
        _prize.Active = place >= 0;
        if (place < 0)
        {
            Add(new Picture("icons/tick") { Size = new(84), Offset = new(side * 300, 44) });
            return;
        }

        (_prize.Mould, _prize.Offset) = (place == 0 ? Moulds.ChosenCard : Moulds.PaleCard, new(side * -230, 0));
        if (StreakQuestRewards.ChestArt(stage.chestType) is { } chest)
            Add(new Picture(chest) { Size = new(128), Offset = new(side * 190, 70), Shadow = 8 });
        _rewardsHolder.SetRewards(StreakQuestRewards.Of(stage));
    }
}
