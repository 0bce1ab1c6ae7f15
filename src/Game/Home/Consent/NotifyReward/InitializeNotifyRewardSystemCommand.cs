/*
 * Puts the rule for stuck players into the ServiceLocator and completes at once, without waiting
 * for anything.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Commands;

namespace Oravine.Game.Home.Consent.NotifyReward;

public sealed class InitializeNotifyRewardSystemCommand(IStuckAtOneLevelNotifyRewardService service) : ICommand
{
    public Task ExecuteAsync()
    {
        ServiceLocator.Add(service);
        return Task.CompletedTask;
    }
}
