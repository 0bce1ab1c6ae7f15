namespace Oravine.Game.Play.Boosters.PlayOn;

/// <summary>What a button that revives a level asks for.</summary>
public enum PlayOnButtonState
{
    Free = 0,
    Rewarded = 1,
    Paid = 2,
}

/// <summary>Decides whether the older screens offer the next play-on for coins or for a video.</summary>
public interface IPlayOnStateCalculator
{
    PlayOnButtonState GetPlayOnState();
}

public sealed class PlayOnStateCalculator(BoosterManager boosters) : IPlayOnStateCalculator
{
    public PlayOnButtonState GetPlayOnState() =>
        boosters.rewardedBoostersModule.ShouldShowRewardedInterForPlayOn() ? PlayOnButtonState.Rewarded : PlayOnButtonState.Paid;
}
