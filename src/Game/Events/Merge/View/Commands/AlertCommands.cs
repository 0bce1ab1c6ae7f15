using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>A producer or a spawner says that there is no room.</summary>
public sealed class ShowBoardFullAlertCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity entity, MergeGameBoardViewController boardViewController) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    public override Task Execute()
    {
        if (CancellationToken.IsCancellationRequested || !boardViewController.TryGetBoardElement(entity.position.Position, out var element))
            return Task.CompletedTask;

        ProduceComponentView? producer = null;
        if (entity.hasProduce && element.ItemView.TryGetComponentView(out producer))
            producer.ShowBoardFullAlert();
        if (entity.hasSpawn && (!entity.hasProduce || producer != null))
            boardViewController.PlayBoardFullScenarios(entity.position.Position, entity.hasLock ? entity.@lock : null);
        return Task.CompletedTask;
    }
}

/// <summary>Has the game around the board offer energy; if it doesn't, the producer says that it has none.</summary>
public sealed class ShowOutOfEnergyAlertCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity entity, MergeGameBoardViewController boardViewController, IMultiplierProvider multiplierProvider,
    IMergeGameEngineCurrencyController currencyController, Action onOutOfEnergy) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    private readonly Action _onOutOfEnergy = onOutOfEnergy ?? throw new ArgumentNullException(nameof(onOutOfEnergy));
    private bool _promotionTriggered;
    private bool _currencyUpdated;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;

        using var subscriptions = new Subscriptions()
            .On<PromotionTriggeredSignal>(() => _promotionTriggered = true)
            .On<DynamicCurrencyInventoryUpdatedSignal>(() => _currencyUpdated = true);
        _onOutOfEnergy();
        await Wait.EndOfFrame();
        if (_promotionTriggered)
        {
            await PromotionClosed();
            if (!_currencyUpdated)
                multiplierProvider.SetMaxMultiplier(currencyController.CurrencyAmount);
            return;
        }

        multiplierProvider.SetMaxMultiplier(currencyController.CurrencyAmount);
        if (boardViewController.TryGetBoardElement(entity.position.Position, out var element) &&
            element.ItemView.TryGetComponentView<ProduceComponentView>(out var producer))
            producer.ShowOutOfEnergyAlert();
    }

    private async Task PromotionClosed()
    {
        var closing = new SignalAwaiter<PromotionPopupClosedSignal, PromotionImpressionPayload>();
        try
        {
            await closing.AwaitSignalAsync().WaitAsync(CancellationToken);
        }
        catch (OperationCanceledException)
        {
            closing.Unsubscribe();
        }
    }
}
