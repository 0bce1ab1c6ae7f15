namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>A row of the list, with or without the premium tier beside the pass. Only the one that is needed is built.</summary>
public sealed class QiroPassStepRowSelector : Element
{
    private readonly bool _isOnlyPremiumQiroPassToggleActive;
    private readonly PassStepRow _row;

    /// <param name="isPremium">The premium tier exists.</param>
    public QiroPassStepRowSelector(bool isPremium, bool isOnlyPremiumQiroPassToggleActive) : base("Step row")
    {
        _isOnlyPremiumQiroPassToggleActive = isOnlyPremiumQiroPassToggleActive;
        _row = isPremium ? new PremiumPassStepRow() : new QiroPassStepRow();
        Size = MinSize = _row.Size;
        Add(_row);
    }

    private PremiumPassStepRow? Premium => _row as PremiumPassStepRow;

    public void Activate(QiroPassStepUserHistory history, QiroPassStep step, int stepIndex, bool isItCurrentStepIndex) =>
        _row.ActivateModules(history, step, stepIndex, isItCurrentStepIndex, useSmallTemplates: Premium != null, _isOnlyPremiumQiroPassToggleActive);

    public void PlayUnlockAnimation(bool curStepIsStepCompleted, bool curStepIsClaimed, bool isQiroPassPurchased, bool isPremiumPassPurchased)
    {
        if (Premium == null || isQiroPassPurchased)
            _row.PlayUnlockAnimation(curStepIsStepCompleted, curStepIsClaimed);
        if (isPremiumPassPurchased)
            Premium?.PlayPremiumUnlockAnimation();
    }

    public StepSeparator GetStepSeparator() => _row.StepSeparator;

    /// <inheritdoc cref="PassStepRow.PlayStepCompletedAnimation"/>
    public float PlayStepCompletedAnimation(bool isUnlocked) => _row.PlayStepCompletedAnimation(isUnlocked);

    public void OnTargetNewStep() => _row.OnTargetNewStep();

    public void Deactivate() => _row.Deactivate();

    public void CallOnGiftClaimForUncollectedSteps() => _row.OnGiftClaim();

    public void OnGiftClaimForPremium() => Premium?.OnGiftClaimForPremium();
}
