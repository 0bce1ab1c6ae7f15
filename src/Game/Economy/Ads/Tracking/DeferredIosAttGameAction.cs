using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Economy.Ads.Tracking;

/// <summary>The turn of the question whether the player may be tracked. This platform does not ask it, so the turn passes at once.</summary>
public sealed class DeferredIosAttGameAction(int priority) : GameAction(priority)
{
    public const string Tag = "deferred_ios_att";

    public override void Run()
    {
        base.Run();
        Complete();
    }

    /// <summary>What the pop-up's button runs; a platform that asks opens its own dialog here.</summary>
    public Task OnConfirm() => Task.CompletedTask;
}
