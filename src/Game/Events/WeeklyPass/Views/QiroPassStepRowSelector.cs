namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>
/// A row of the list, with or without the premium tier beside the pass. Its parts are built when it first comes into
/// sight, or when something happens to it.
/// </summary>
public sealed class QiroPassStepRowSelector : Element
{
    private readonly bool _isPremium;
    private readonly bool _isOnlyPremiumQiroPassToggleActive;
    private readonly Container _services;
    private PassStepRow? _row;
    private QiroPassStepUserHistory _history = null!;
    private QiroPassStep _step = null!;
    private int _stepIndex;
    private bool _isItCurrentStepIndex;

    /// <param name="isPremium">The premium tier exists.</param>
    public QiroPassStepRowSelector(bool isPremium, bool isOnlyPremiumQiroPassToggleActive, Container services) : base("Step row")
    {
        (_isPremium, _isOnlyPremiumQiroPassToggleActive, _services) = (isPremium, isOnlyPremiumQiroPassToggleActive, services);
        Size = MinSize = new(Display.Width, PassStepRow.Height);
    }

    private PassStepRow Row => _row ?? Build();

    public void Activate(QiroPassStepUserHistory history, QiroPassStep step, int stepIndex, bool isItCurrentStepIndex)
    {
        (_history, _step, _stepIndex, _isItCurrentStepIndex) = (history, step, stepIndex, isItCurrentStepIndex);
        if (_row != null)
            ActivateModules(_row);
    }

    public void SetInSight(bool isInSight)
    {
        if (isInSight)
            Row.Active = true;
        else
            _row?.Active = false;
    }

    public void PlayUnlockAnimation(bool curStepIsStepCompleted, bool curStepIsClaimed, bool isQiroPassPurchased, bool isPremiumPassPurchased)
    {
        _history.isUnlocked |= isQiroPassPurchased;
        if (_row == null)
            return;
        if (!_isPremium || isQiroPassPurchased)
            _row.PlayUnlockAnimation(curStepIsStepCompleted, curStepIsClaimed);
        if (isPremiumPassPurchased)
            (_row as PremiumPassStepRow)?.PlayPremiumUnlockAnimation();
    }

    public StepSeparator GetStepSeparator() => Row.StepSeparator;

    /// <inheritdoc cref="PassStepRow.PlayStepCompletedAnimation"/>
    public float PlayStepCompletedAnimation(bool isUnlocked) => Row.PlayStepCompletedAnimation(isUnlocked);

    public void OnTargetNewStep() => Row.OnTargetNewStep();

    public void Deactivate() => _row?.Deactivate();

    public void CallOnGiftClaimForUncollectedSteps() => Row.OnGiftClaim();

    public void OnGiftClaimForPremium() => (Row as PremiumPassStepRow)?.OnGiftClaimForPremium();

    private PassStepRow Build()
    {
        _row = _isPremium ? new PremiumPassStepRow() : new QiroPassStepRow();
        _services.InjectTree(_row);
        Add(_row);
        ActivateModules(_row);
        return _row;
    }

    private void ActivateModules(PassStepRow row) =>
        row.ActivateModules(_history, _step, _stepIndex, _isItCurrentStepIndex, useSmallTemplates: _isPremium, _isOnlyPremiumQiroPassToggleActive);
}
