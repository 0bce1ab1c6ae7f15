using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Timers;
using Oravine.Game.Teams.Screens.Lives;

namespace Oravine.Game.Play.Lives;

/// <summary>The player's lives on a pill: how many, and how long the next one takes or the limitless ones last. A tap offers more.</summary>
public sealed class LifeSystemDataVisualizer : Component, IUpdate, IScreenElement
{
    private const string Source = "lives_hud";
    private const int Unlimited = int.MaxValue;

    private readonly Label _count = new() { Inset = new(0, 0, 0, 6), Style = Lettering.On(Tone.Red, 52) };
    private readonly SceneObject _plus;
    private readonly ArrivalEffect _arrival;
    private bool _isEnabled;
    private (int Lives, int Seconds) _shown = (-1, -1);

    public LifeSystemDataVisualizer()
    {
        Pill = new("icons/heart", "", GetMoreLife) { Name = "Lives", Size = CurrencyPanel.PillSize };
        _plus = Pill.Find("Plus")!;
        Pill.Icon.Add(_count);
        _arrival = new(Pill, Palette.Pink);
        TeamsLivesHudView.PutOn(Pill).At(Side.Bottom, 10, -31);
        Pill.Add(this);
    }

    public Pill Pill { get; }

    public void Activate() => _isEnabled = true;

    public void Deactivate() => _isEnabled = false;

    public void Update()
    {
        if (!_isEnabled || Now() is var now && now == _shown)
            return;
        _shown = now;
        var isLimitless = now.Lives == Unlimited;
        Pill.Icon.Art = isLimitless ? "icons/life-infinite" : "icons/heart";
        _count.Text = isLimitless ? "" : $"{now.Lives}";
        _plus.Active = !isLimitless && !LifeSystemData.IsLivesFull();
        Pill.Text = isLimitless ? SecondsToWatchFormatHandler.Format(now.Seconds, WatchFormatType.Default)
            : LifeSystemData.IsLivesFull() ? Text.Of("FULL") : SecondsToDigitalWatchFormatHandler.Format(now.Seconds);
    }

    protected override void OnCreate() => EventManager.OnHeartArrived += _arrival.Play;

    protected override void OnDestroy() => EventManager.OnHeartArrived -= _arrival.Play;

    /// <summary>The lives, and the seconds to count down; none while the lives are full.</summary>
    private static (int Lives, int Seconds) Now()
    {
        if (LifeSystemData.IsInLimitlessLife())
            return (Unlimited, LifeSystemData.GetTimeLeftForLimitlessLife());
        var next = LifeSystemData.GetTimeLeftForClaimLife();
        return (LifeSystemData.CurrentLifeCount, LifeSystemData.IsLivesFull() ? 0 : next);
    }

    private static void GetMoreLife()
    {
        if (UIContainer.Instance is not { } root || root.IsStoreActive() || root.IsScreenActive(NoLifesleftPopupScreen.Name) || root.IsScreenActive(TeamsLivesPopup.Name))
            return;
        if (LifeSystemData.IsInLimitlessLife() || LifeSystemData.IsLivesFull())
        {
            if (!TeamsLivesPopup.TryOpen(null, Source, trackOpen: true))
                SignalBus.Get<WarningSignal>().Invoke(new(LifeSystemData.IsInLimitlessLife() ? "LIVES_ENDLESS" : "LIVES_FULL_TITLE"));
            return;
        }

        new ShowNoLivesLeftPopupCommand(LifeSystemData.IsLiveEmpty(), null, allowBulkUse: false, Source).Execute();
    }
}
