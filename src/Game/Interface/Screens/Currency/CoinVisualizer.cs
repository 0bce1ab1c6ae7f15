using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Motion;
using Oravine.Engine.Text;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Interface.Screens.Currency;

/// <summary>Keeps the number on a pill at the player's coins. It counts up and down, so that nobody misses a change.</summary>
public sealed class CoinVisualizer(Pill pill) : BaseCoinVisualizer
{
    private const float CountSeconds = 0.4f;

    private int _shown;

    public override void Activate()
    {
        EventManager.CoinChanged += Count;
        Tweens.Kill(this);
        Show(PlayerCoins);
    }

    public override void Deactivate() => EventManager.CoinChanged -= Count;

    private static int PlayerCoins => Base.PlayerData.PlayerData.CoinExcludingQueue;

    private void Count()
    {
        Tweens.Kill(this);
        var counting = Tween.To(_shown, PlayerCoins, CountSeconds, Show);
        counting.Target = this;
    }

    private void Show(int coins)
    {
        _shown = coins;
        pill.Text = $"{coins:N0}";
    }
}
