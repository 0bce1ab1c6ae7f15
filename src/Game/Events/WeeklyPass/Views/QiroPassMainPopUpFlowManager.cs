namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>
/// Replays what the player has reached since the pass was last shown: the bar fills, steps are done and open their gifts,
/// the list climbs on, and at last the bank fills. Until that is over the pop-up takes no taps.
/// </summary>
public sealed class QiroPassMainPopUpFlowManager(
    MainStepProgressController mainStepProgressController, ScrollRectMover scrollRectMover, QiroPassStepsPanel qiroPassStepsPanel,
    QiroPassBankController qiroPassBankController, QiroPassMainPopUp qiroPassMainPopUp)
{
    private const float BankStepSeconds = 1;

    private CancellationTokenSource? _replay;

    /// <summary>Progress counts as shown from now on, even if the replay is cut short.</summary>
    public void Activate(QiroPassScreenInfo info)
    {
        Deactivate();
        SetCurrentPosition(info);
        if (info.lastShownQiroPassUserHistory.showed)
            return;
        _replay = CancellationTokenSource.CreateLinkedTokenSource(qiroPassMainPopUp.DestroyToken);
        PlayMainAnimation(info, _replay.Token).Forget();
    }

    public void Deactivate()
    {
        _replay?.Cancel();
        _replay = null;
    }

    /// <summary>Puts bar and list where the player saw them last.</summary>
    private void SetCurrentPosition(QiroPassScreenInfo info)
    {
        var (history, bank, index) = (info.lastShownQiroPassUserHistory, info.qiroPassBank, info.lastShownQiroPassUserHistory.currentQiroPassStepIndex);
        if (history.stepsCompleted)
        {
            var cups = history.qiroPassBankUserHistory is { collectedAll: false, totalEarnedCups: var earned } ? bank.Split(earned).Left : bank.neededCupPerStep;
            mainStepProgressController.SetRatio(cups, bank.neededCupPerStep, 0, QiroPassStepProgressType.QIROPASSBANK);
            index = history.qiroPassStepsUserHistory.Count - 1;
        }
        else
        {
            mainStepProgressController.SetRatio(
                history.qiroPassStepsUserHistory[index].earnedCups, info.qiroPassSteps[index].neededCupPerStep, index, QiroPassStepProgressType.GIFTSTEPS);
        }

        scrollRectMover.SetToNthElement(index);
    }

    private async Task PlayMainAnimation(QiroPassScreenInfo info, CancellationToken token)
    {
        qiroPassMainPopUp.MakeNotInteractable();
        try
        {
            await PlayStepAnimations(info, token);
            await PlayBankAnimations(info, token);
        }
        catch (OperationCanceledException)
        {
        }
        finally
        {
            // A pop-up that was closed meanwhile takes no more taps.
            if (!token.IsCancellationRequested)
                qiroPassMainPopUp.MakeInteractable();
        }
    }

    private async Task PlayStepAnimations(QiroPassScreenInfo info, CancellationToken token)
    {
        var (lastShown, current) = (info.lastShownQiroPassUserHistory, info.qiroPassUserHistory);
        var i = lastShown.currentQiroPassStepIndex;
        while (!lastShown.stepsCompleted && i <= current.currentQiroPassStepIndex)
        {
            var (step, needed) = (current.qiroPassStepsUserHistory[i], info.qiroPassSteps[i].neededCupPerStep);
            var seconds = mainStepProgressController.PlayAnimation(
                lastShown.qiroPassStepsUserHistory[i].earnedCups, step.earnedCups, needed, i, QiroPassStepProgressType.GIFTSTEPS);
            scrollRectMover.SetToNthElement(i);
            if (step.earnedCups != needed)
                return;

            await Wait.Seconds(seconds, token);
            await Wait.Seconds(qiroPassStepsPanel.OnBeforeStepCompleted(i), token);
            await Wait.Seconds(qiroPassStepsPanel.OnStepCompleted(i, step.isUnlocked), token);
            if (++i > current.currentQiroPassStepIndex)
                return;
            qiroPassStepsPanel.OnTargetNewStep(i);
            await Wait.Seconds(scrollRectMover.MoveToNthElement(i - 1, i), token);
        }
    }

    private async Task PlayBankAnimations(QiroPassScreenInfo info, CancellationToken token)
    {
        var (lastShown, current, bank) = (info.lastShownQiroPassUserHistory, info.qiroPassUserHistory, info.qiroPassBank);
        var (shown, earned, needed) = (lastShown.qiroPassBankUserHistory.totalEarnedCups, current.qiroPassBankUserHistory.totalEarnedCups, bank.neededCupPerStep);
        if (current.stepsCompleted != lastShown.stepsCompleted)
        {
            qiroPassBankController.OnBankUnlocked();
            mainStepProgressController.SetRatio(0, needed, 0, QiroPassStepProgressType.QIROPASSBANK);
        }

        // Only the last whole part is seen filling up.
        for (var (step, last) = (bank.Split(shown).Steps + 1, bank.Split(earned).Steps); step <= last; step++)
        {
            if (step == last)
                await Fill(bank.Split(shown).Left, needed);
            shown = needed * step;
            qiroPassBankController.OnStepCompleted(shown);
            if (step == last)
                await Wait.Seconds(BankStepSeconds, token);
        }

        if (earned != shown)
            await Fill(bank.Split(shown).Left, bank.Split(earned).Left);

        Task Fill(int from, int to) =>
            Wait.Seconds(mainStepProgressController.PlayAnimation(from, to, needed, 0, QiroPassStepProgressType.QIROPASSBANK), token);
    }
}
