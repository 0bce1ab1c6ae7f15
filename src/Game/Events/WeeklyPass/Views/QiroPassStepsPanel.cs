using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>The list of steps, which the player climbs from its foot towards the bank. Each showing of the pop-up builds it anew.</summary>
public sealed class QiroPassStepsPanel : Component, ILateUpdate
{
    private readonly Column _scrollTransform = new(name: "Steps") { Reversed = true, Align = Alignment.LowerCenter };
    private readonly List<QiroPassStepRowSelector> _qiroPassStepRows = [];
    private QiroPassAnimationFactory _qiroPassAnimationFactory = null!;
    private PremiumPassRepository _repository = null!;
    private QiroPassController _pass = null!;
    private Container _services = null!;

    public QiroPassStepsPanel() => ScrollRectMover = new(_scrollTransform) { Content = [this] };

    public ScrollRectMover ScrollRectMover { get; }

    [Inject]
    public void Inject(QiroPassAnimationFactory qiroPassAnimationFactory, PremiumPassRepository repository, QiroPassController pass, Container services) =>
        (_qiroPassAnimationFactory, _repository, _pass, _services) = (qiroPassAnimationFactory, repository, pass, services);

    public static bool IsItCurrentStepIndex(QiroPassUserHistory history, int i) =>
        !history.stepsCompleted && i == history.currentQiroPassStepIndex && i < history.qiroPassStepsUserHistory.Count;

    public void Activate(QiroPassUserHistory history, IReadOnlyList<QiroPassStep> steps)
    {
        if (_qiroPassStepRows.Count == 0)
            Initialize(history);

        // Few steps stand at the foot of the list.
        _scrollTransform.MinSize = new(0, ScrollRectMover.Rect.Height);
        ScrollRectMover.Activate(_qiroPassAnimationFactory.GetAnimationConfig().scrollRectMoverAnimationOptions, _qiroPassStepRows);
        foreach (var (i, row) in _qiroPassStepRows.Index())
            row.Activate(history.qiroPassStepsUserHistory[i], steps[i], i, IsItCurrentStepIndex(history, i));
    }

    public void LateUpdate()
    {
        var foot = -_scrollTransform.Offset.Y;
        var (first, last) = (foot / PassStepRow.Height - 1, (foot + ScrollRectMover.Rect.Height) / PassStepRow.Height);
        for (var i = 0; i < _qiroPassStepRows.Count; i++)
            _qiroPassStepRows[i].SetInSight(i > first && i < last);
    }

    public void Deactivate() => _qiroPassStepRows.ForEach(row => row.Deactivate());

    public void ClearRows()
    {
        _qiroPassStepRows.ForEach(row => row.Destroy());
        _qiroPassStepRows.Clear();
    }

    /// <summary>Something was bought.</summary>
    public void PlayUnlockAnimations(QiroPassUserHistory history, bool isQiroPassPurchased, bool isPremiumPassPurchased)
    {
        foreach (var (step, row) in history.qiroPassStepsUserHistory.Zip(_qiroPassStepRows))
            row.PlayUnlockAnimation(step.isStepCompleted, step.isClaimed, isQiroPassPurchased, isPremiumPassPurchased);
    }

    /// <returns>The seconds that it takes.</returns>
    public float OnBeforeStepCompleted(int openedQiroPassStepIndex) => _qiroPassStepRows[openedQiroPassStepIndex].GetStepSeparator().PlayStepDeactivateAnimation();

    /// <inheritdoc cref="OnBeforeStepCompleted"/>
    public float OnStepCompleted(int completedStepIndex, bool isUnlocked) => _qiroPassStepRows[completedStepIndex].PlayStepCompletedAnimation(isUnlocked);

    public void OnTargetNewStep(int targetStepIndex) => _qiroPassStepRows[targetStepIndex].OnTargetNewStep();

    /// <summary>Claims these steps' gifts, and all that the premium tier has to claim.</summary>
    public void CallOnGiftClaimForUncollectedSteps(List<int> willCollectSteps)
    {
        willCollectSteps.ForEach(step => _qiroPassStepRows[step].CallOnGiftClaimForUncollectedSteps());
        foreach (var (_, row) in _qiroPassStepRows.Index().Where(row => _repository.IsStepRewardClaimable(row.Index)))
            row.OnGiftClaimForPremium();
    }

    protected override void OnCreate() => Subscriptions.Of(this).On(SignalBus.Get<OnQiroPassCompleteSignal>(), ClearRows);

    private void Initialize(QiroPassUserHistory history)
    {
        foreach (var _ in history.qiroPassStepsUserHistory)
        {
            var row = new QiroPassStepRowSelector(_repository.IsPremiumPassEnable(), _pass.IsOnlyPremium, _services);
            _scrollTransform.Add(row);
            _qiroPassStepRows.Add(row);
        }
    }
}
