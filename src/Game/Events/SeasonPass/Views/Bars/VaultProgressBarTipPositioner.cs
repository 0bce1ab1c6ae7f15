using Oravine.Game.Events.SeasonPass.Path;

namespace Oravine.Game.Events.SeasonPass.Views.Bars;

/// <summary>Keeps a glowing tip at the end of the vault's bar.</summary>
/// <param name="glow">Lets the tip pulse while it plays.</param>
public sealed class VaultProgressBarTipPositioner(QiroPassVaultProgressBarConfig config, ProgressBar bar, Element tip, Tween glow)
{
    public void UpdateProgressBarTip()
    {
        var x = Math.Clamp(config.MinTipPosX + bar.Value * (config.MaxTipPosX - config.MinTipPosX), config.MinTipPosX, config.ClampMaxTipPosition);
        tip.Offset = tip.Offset with { X = x };
        tip.Active = bar.Value >= config.ProgressBarTipAnimationTriggerAmount;
        if (bar.Value >= config.ProgressBarTipNoAnimationTriggerAmount)
            glow.Pause();
        else
            glow.Play();
    }
}
