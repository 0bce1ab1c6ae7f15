/*
 * Builds the sale ribbon and counts it down. The constructor makes the Ribbon with this component
 * inside it, and Update compares the end with the server's clock, writes the time left and calls
 * the given action when none is left.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Says how many coins come on top in the present sale, and for how long.</summary>
internal sealed class NewStoreSaleTimer : Component, IUpdate
{
    private readonly DateTime _end;
    private readonly Action _onEnd;
    private readonly SecondsToWatchFormatHandler _watch;

    public NewStoreSaleTimer(DateTime end, Action onEnd)
    {
        (_end, _onEnd) = (end, onEnd);
        var time = new Label(name: "TimeLeft") { Style = Lettering.On(Tone.Red, 48) };
        _watch = new(time);
        // The multiplier includes the usual amount, so 1.25 gives (1.25 - 1) * 100, shown as 25%.
        var more = $"{Math.Round((StoreData.SaleMultiplier - 1) * 100)}%";
        Ribbon = new(new(Tone.Red) { Radius = 44, Lip = 12, Light = 6, Drop = 10 }, "Sale")
        {
            Size = new(BundleCards.RowWidth, 116),
            Content =
            [
                new Label(Text.Of("STORE_SALE", "", more)) { Inset = new(48, 380, 0, 12), Style = Lettering.On(Tone.Red, 52) with { Align = TextAlign.Left } },
                new Row(14) { Content = [new Picture("icons/clock") { Size = new(64) }, time] }.At(Side.Right, -44, 6),
                this,
            ],
        };
    }

    public Plate Ribbon { get; }

    public void Update()
    {
        var left = _end - ServerClock.Current.UtcNow;
        _watch.Update((int)left.TotalSeconds);
        // Holds at every Update after the end, so the action is expected to take this ribbon away;
        // the store passes Refresh, which rebuilds the rows.
        if (left <= TimeSpan.Zero)
            _onEnd();
    }
}
