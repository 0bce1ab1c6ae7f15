using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>The tickets for daily puzzles on a pill: how many of how many, and how long the next one takes.</summary>
public sealed class BlueLifeDisplayer : Component, IUpdate
{
    private readonly Subscriptions _subscriptions = new();
    private readonly Badge _amount = new("", Palette.Violet) { Anchor = Side.Bottom, Offset = new(0, 6), Scale = new(0.8f) };
    private readonly ArrivalEffect _effect;
    private (int Tickets, int Most, int Seconds) _shown = (-1, -1, -1);

    public BlueLifeDisplayer()
    {
        Pill = new("icons/ticket", "") { Name = "Tickets", Size = CurrencyPanel.PillSize };
        Pill.Icon.Add(_amount);
        _effect = new(Pill, Palette.Blue);
        Pill.Add(this);
    }

    public Pill Pill { get; }

    public void Update()
    {
        // First the time: asking for it claims the tickets that are due.
        var seconds = BlueHeartsSystemData.GetTimeLeftForClaimBlueLife();
        var now = (BlueHeartsSystemData.CurrentBlueLifeCount, BlueHeartsSystemData.MaxBlueLifeCount, seconds);
        if (now == _shown)
            return;
        _shown = now;
        _amount.Text = $"{now.CurrentBlueLifeCount}/{now.MaxBlueLifeCount}";
        Pill.Text = BlueHeartsSystemData.IsBlueLivesFull
            ? Text.Of("FULL")
            : SecondsToWatchFormatHandler.Format(Math.Max(seconds, 0), WatchFormatType.Tickets);
    }

    protected override void OnCreate() => _subscriptions.On(SignalBus.Get<DailyPuzzleAdWatchedSignal>(), _effect.Play);

    protected override void OnDestroy() => _subscriptions.Clear();
}
