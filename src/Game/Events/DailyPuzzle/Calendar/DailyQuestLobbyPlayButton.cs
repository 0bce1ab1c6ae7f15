using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Play.Boosters.PreLevel;

namespace Oravine.Game.Events.DailyPuzzle.Calendar;

/// <summary>Plays a day of the older calendar. A day that was missed opens for a video, once.</summary>
public sealed class DailyQuestLobbyPlayButton : Component
{
    private const string RewardedPlace = "DailyRewardedVideoWatched";

    private readonly BigButton _play;
    private readonly RewardedButtonMono _video = new(112);
    private readonly Plate _allMonthsCompleted = new(Moulds.Pill, "All done")
    {
        Size = new(860, 120), Active = false, Content = [new Label(Text.Of("ALL_DAYS_DONE")) { Inset = new(48, 48, 0, 0), Style = Lettering.OneLine(48), Color = Color.White }],
    };

    private IUserAdsInfoService _adsInfo = null!;
    private Action _onPlayButtonDownAction = static () => { };
    private DateTime _selectedDailyDateTime;

    public DailyQuestLobbyPlayButton()
    {
        _play = new("", () => _onPlayButtonDownAction()) { Name = "Play quest", Size = new(820, 190) };
        _play.Face.Add(_video);
        _video.SiblingIndex = 0;
        View = new("Play button") { Size = new(960, 190), Content = [_play, _allMonthsCompleted, this] };
    }

    public Slot View { get; }

    private bool NeedsVideo =>
        !PlayerData.NoAdsPurchased && _adsInfo.ShouldRequestRewarded() && !QuestData.IsDailyRewardedVideoWatched(_selectedDailyDateTime)
        && _selectedDailyDateTime.Date != Stage.Clock.LocalNow.Date;

    [Inject]
    public void Inject(IUserAdsInfoService adsInfo) => _adsInfo = adsInfo;

    public void Initialize() => _onPlayButtonDownAction = StartGame;

    public void UpdatePlayButton(DateTime dateTime, bool isAllDaysCompleted)
    {
        (_play.Active, _allMonthsCompleted.Active) = (!isAllDaysCompleted, isAllDaysCompleted);
        _video.Deactivate();
        if (isAllDaysCompleted)
            return;
        _selectedDailyDateTime = dateTime;
        _play.Text = Text.Of("PLAY_DAY", "Play {0}", DayName.Of(dateTime));
        _onPlayButtonDownAction = NeedsVideo ? _video.OnRewardedButtonDown : StartGame;
        if (NeedsVideo)
            _video.Activate(RewardedPlace, () => OnWatched(dateTime));
    }

    private void OnWatched(DateTime day)
    {
        QuestData.DailyRewardedVideoWatched(day);
        if (IsDestroyed)
            return;
        UpdatePlayButton(day, isAllDaysCompleted: false);
        StartGame();
    }

    private void StartGame()
    {
        SignalBus.Get<OnDailyDateTimeChangedSignal>().Invoke(_selectedDailyDateTime);
        new InLobbyPlayCommand(GameState.DAILYQUEST).Execute();
    }
}
