/*
 * Shows one shooter while it is tied to an entity, and goes back to a pool afterwards. The base
 * class drives it: Initialize paints it and then calls OnInitialize, signals and the Amount of the
 * ShooterComponent change it while it lives, and OnCleanupPreAnimations and OnCleanup undo the
 * ties in that order. The toy does the drawing, and the blocker views below the object and the
 * blocker scenarios answer for what the shooter wears. Several steps need the entity, so whatever
 * can run late has to check for it or be stopped in OnCleanup.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Bullets;

namespace Oravine.Game.Puzzle.View.Queue;

/// <summary>A shooter, from its place in the queue to its last bullet.</summary>
public partial class VedevIvuveMachineView(ShooterToy toy, SceneObject tray) : VedevIvuveQueueItemView, IParticleColorProvider
{
    private const string Unknown = "?";
    private const float GlowSeconds = 0.7f;

    private readonly Subscriptions _subscriptions = new();
    private readonly List<QueueItemBlockerView> _blockerViews = [];
    private VedevIvuveBoosterEffectView? _boosterEffect;
    private ShooterComponent? _shooter;
    private double _lastFire;
    private int _amount;
    /// <summary>
    /// The number before the last change: going from 10 to 9 leaves 10 here and 9 in _amount. Both
    /// start out equal.
    /// </summary>
    private int _formerAmount;
    /// <summary>
    /// Taken from the entity in OnInitialize and cleared in OnBecameHead. While it is set, the
    /// number reads as unknown.
    /// </summary>
    private bool _isHidden;
    /// <summary>
    /// While this is set, OnAmountChanged notes new amounts without showing them.
    /// </summary>
    private bool _isMerging;
    private Tween? _landing;
    /// <summary>
    /// Not the base class's flag of the same name: this one is set only when the select outline may
    /// really be shown, so a marked shooter with 0 bullets leaves it false.
    /// </summary>
    private bool _isMarked;

    /// <summary>Where bullets leave the barrel.</summary>
    public Vector3 BulletFireAnchor => RotationPivot.ToWorld(new(0, 0.42f, 0.75f));

    public Vector3 MachineCenter => Owner.ToWorld(new(0, 0.4f, 0));

    protected ShooterToy Toy => toy;

    /// <summary>The colour of the particles that the shooter's effects send out.</summary>
    public virtual Color GetColor() => Entity == null ? Color.White : Level.Configuration.GetToneMapColors(Level.ColorIdOf(ColorIndex)).ParticlesColor;

    public override bool IsBlockerViewType(string viewType)
        => FindBlocker(viewType) is null ? base.IsBlockerViewType(viewType) : FindBlocker(ViewType)?.IsBlockerActive == true;

    /// <summary>
    /// An active blocker holds the idle scenario back, except on a nesting jelly machine. Without a
    /// blocker view the comparison is with null, so the scenario plays.
    /// </summary>
    public override void PlayIdle()
    {
        if (FindBlocker(ViewType)?.IsBlockerActive != true || ViewType == ViewTypeIds.NestingJellyMachine)
            base.PlayIdle();
    }

    public override void MarkItem(bool shouldMark)
    {
        base.MarkItem(shouldMark);
        // Both the outline check and the everyday outline read the entity, which a pooled view
        // doesn't have.
        if (Entity == null)
            return;
        _isMarked = shouldMark && CanShowSelectOutline();
        ShowOutline(_isMarked);
    }

    /// <summary>Glows for a moment, as one of several that set off together.</summary>
    public void HighlightMachine()
    {
        ShowOutline(true);
        // _isMarked is read when the time is up, so a mark set during the glow stays. The tween
        // belongs to this view so that OnCleanup can kill it; otherwise it would look for an
        // outline without an entity.
        Tween.Call(GlowSeconds, () => ShowOutline(_isMarked)).Of(this);
    }

    public override void SetRotation(Quaternion rotation, bool rotateRoot)
    {
        // SetRotationSmooth comes through here at each step, so the number is kept upright during
        // a turn too. The angle is read after the base call, which may have turned the root or the
        // pivot.
        base.SetRotation(rotation, rotateRoot);
        toy.KeepNumberUpright(Rotations.ToEuler(RotationPivot.WorldRotation).Y);
    }

    public override async Task PlayDestroyAnimation()
    {
        // Not awaited: the effect plays out beside the vanishing, and only the latter decides when
        // this task ends.
        HideBoosterEffect().Forget();
        await toy.Vanish().Finished(CleanupToken);
    }

    /// <summary>Puts the board that the shooter rides on below it.</summary>
    public void AttachTray(SceneObject skateboard)
    {
        skateboard.SetParent(tray, keepWorld: false);
        (skateboard.Position, skateboard.Rotation, skateboard.Scale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    /// <summary>Lets the board below the shooter lie as its place on the treadmill has it.</summary>
    public void SetTrayParams(Vector3 offset, Quaternion rotation, Vector3 scale)
    {
        // With a zero offset the tray lies TrayHeight below the shooter's origin. Position and
        // scale are relative to the shooter, but the rotation is the world's.
        tray.Position = offset - new Vector3(0, ShooterTemplates.TrayHeight, 0);
        (tray.WorldRotation, tray.Scale) = (rotation, scale);
    }

    public void SetTrayActive(bool isActive) => tray.Active = isActive;

    public async Task PlayBoosterEffect(string poolId)
    {
        // One effect at a time: a second request is dropped before anything is taken from the
        // pool.
        if (_boosterEffect != null || Level.Pool.Take(poolId) is not { } pooled)
            return;
        if (pooled.Get<VedevIvuveBoosterEffectView>() is not { } effect)
        {
            Level.Pool.GiveBack(pooled);
            return;
        }

        _boosterEffect = effect;
        // It turns with the body, whose number lies on the other side.
        pooled.SetParent(RotationPivot, keepWorld: false);
        (pooled.Position, pooled.Rotation, pooled.Scale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        await effect.PlayInScenario();
    }

    public async Task HideBoosterEffect()
    {
        if (_boosterEffect is not { } effect)
            return;
        // Cleared before the wait, so that a second call or HideBoosterEffectImmediate can't give
        // the same effect back twice, and a new effect can start while this one plays out.
        _boosterEffect = null;
        // Kept from before the wait, because the view may be initialized with another level
        // meanwhile.
        var pool = Level.Pool;
        await effect.PlayOutScenario();
        pool.GiveBack(effect.Owner);
    }

    public void HideBoosterEffectImmediate()
    {
        if (_boosterEffect != null)
            Level.Pool.GiveBack(_boosterEffect.Owner);
        _boosterEffect = null;
    }

    /// <summary>The everyday outline. It must not give away the colour of a hidden shooter.</summary>
    protected virtual Material GetCurrentOutlineMaterial()
    {
        var colors = Level.Configuration.ColorConfiguration;
        return Entity!.HasComponent<JokerComponent>() || Entity.HasComponent<HiddenShooterComponent>()
            ? colors.MachineBaseOutlineMaterial
            : colors.GetOutlineMaterial(colors.GetMachineColorDefinition(Level.ColorIdOf(ColorIndex)));
    }

    /// <summary>
    /// False without a ShooterComponent as well as with an amount of 0.
    /// </summary>
    protected virtual bool CanShowSelectOutline() => _shooter is { Amount.Value: > 0 };

    // A hidden shooter says more about itself than the blocker that it wears, and that more than its own kind.
    protected string ViewType => Entity!.HasComponent<HiddenShooterComponent>() ? ViewTypeIds.Hidden
        : Entity.TryGetComponent<ExtraLayerViewComponent>(out var extra) && extra.ViewTypeId != null ? extra.ViewTypeId
        : Entity.TryGetComponent<ViewComponent>(out var view) ? view.ViewTypeId : "";

    protected override void ApplyColorMaterial()
    {
        // The base class calls this before OnInitialize, when _isHidden may still be that of the
        // previous entity. So hiding is read from the component here.
        toy.Outline = GetCurrentOutlineMaterial();
        // A joker gets its outline only; its body is not painted by colour.
        if (Entity!.HasComponent<JokerComponent>())
            return;
        var colors = Level.Configuration.ColorConfiguration;
        toy.Paint(Entity.HasComponent<HiddenShooterComponent>()
            ? colors.HiddenGlueArmMaterial
            : colors.GetMachineColorDefinition(Level.ColorIdOf(ColorIndex)).Material);
    }

    protected override void OnInitialize()
    {
        // The view may have served another entity, so what that one left behind is reset before
        // the new state is read.
        toy.Settle();
        tray.Active = true;
        SetTrayParams(Vector3.Zero, Quaternion.Identity, Vector3.One);
        _isMerging = false;
        _isHidden = Entity!.HasComponent<HiddenShooterComponent>();
        _shooter = Entity.TryGetComponent<ShooterComponent>(out var shooter) ? shooter : null;
        if (_shooter != null)
            _shooter.Amount.OnValueChanged += OnAmountChanged;
        // An entity without a ShooterComponent counts as having 0 bullets.
        _amount = _formerAmount = _shooter?.Amount.Value ?? 0;
        ShowAmount();
        SetRotation(Quaternion.Identity, rotateRoot: false);
        ShowAwake(ShouldBeHighlighted());
        // Comes after ShowAwake, since a blocker told that it is at the head can put the shooter
        // back to sleep.
        InitializeBlockers();
    }

    protected override void OnCleanupPreAnimations()
    {
        // From here on the number stays as it is during the exit. _shooter is let go only in
        // OnCleanup.
        if (_shooter != null)
            _shooter.Amount.OnValueChanged -= OnAmountChanged;
    }

    protected override void OnCleanup()
    {
        // The effect hangs on the pivot, so it must leave before the view goes back to its own
        // pool.
        HideBoosterEffectImmediate();
        _blockerViews.ForEach(static blocker => blocker.Deinit());
        _blockerViews.Clear();
        toy.Settle();
        Tweens.Kill(this);
        (_shooter, _isMarked, _isAloft) = (null, false, false);
    }

    protected override void OnBecameHead()
    {
        if (_isHidden)
        {
            // Cleared before the flip, so that ShowAmount gives the number and not the question
            // mark. The paint goes by the component instead, and shows the colour only once that
            // is gone from the entity.
            _isHidden = false;
            GetBlockerViewScenario(ViewTypeIds.Hidden)?.UnlockScenario.ExecuteSafe();
            toy.Flip(() =>
            {
                // The view may have let go of its entity before the flip calls back.
                if (Entity == null)
                    return;
                ApplyColorMaterial();
                ShowAmount();
            });
        }

        ShowAwake(true);
        TellBlockersOfHead();
    }

    protected override void OnClicked()
    {
        // Three cases: without a blocker view the base class answers, an active blocker plays its
        // click scenario, and one that is no longer active leaves the tap without an answer here.
        if (FindBlocker(ViewType) is not { } blocker)
            base.OnClicked();
        else if (blocker.IsBlockerActive)
            GetBlockerViewScenario(ViewType)?.ClickScenario.ExecuteSafe();
    }

    protected override void SubscribeToSignals()
    {
        base.SubscribeToSignals();
        // The first two handlers compare the shooter's id themselves; the others are bound to
        // EntityId here.
        _subscriptions
            .On(SignalBus.Get<VedevIvuveBulletFiredSignal>(), OnBulletFired)
            .On(SignalBus.Get<VedevIvuveMachineClickDeniedSignal>(), OnClickDenied)
            .On(SignalBus.Get<VedevIvuveBlockerDamagedSignal>(), EntityId, OnBlockerDamaged)
            .On(SignalBus.Get<VedevIvuveCupcakeRemovedSignal>(), EntityId, OnCupcakeRemoved)
            .On(SignalBus.Get<VedevIvuveShooterColorLayerChangedSignal>(), EntityId, OnColorLayerChanged);
    }

    protected override void UnsubscribeFromSignals()
    {
        base.UnsubscribeFromSignals();
        _subscriptions.Clear();
    }

    private QueueItemBlockerView? FindBlocker(string viewType)
    {
        foreach (var blocker in _blockerViews)
        {
            if (blocker.ViewTypeId == viewType)
                return blocker;
        }

        return null;
    }

    /// <summary>
    /// The everyday outline is worked out anew each time, so this needs an entity.
    /// </summary>
    private void ShowOutline(bool isSeen) => toy.Outline = isSeen ? Level.Configuration.ColorConfiguration.MachineSelectOutlineMaterial : GetCurrentOutlineMaterial();

    private void InitializeBlockers()
    {
        // Inactive ones are included, as a view can carry blockers that this entity doesn't have.
        // Those are reset, and only the matching ones are kept.
        foreach (var blocker in Owner.GetAllBelow<QueueItemBlockerView>(inactive: true))
        {
            if (IsOfType(blocker.ViewTypeId))
            {
                blocker.Init(Entity!, Level);
                _blockerViews.Add(blocker);
            }
            else
            {
                blocker.ResetForPoolReuse();
            }
        }

        if (FindBlocker(ViewType) == null)
            GetBlockerViewScenario(ViewType)?.InitScenario.ExecuteSafe();
        // An item that already heads its column is told now, without waiting for the signal behind
        // OnBecameHead.
        if (IsAtHead)
            TellBlockersOfHead();
    }

    /// <summary>
    /// Both the entity's own kind and its extra layer count, so two blockers can be kept at once,
    /// while ViewType names just one.
    /// </summary>
    private bool IsOfType(string viewType) =>
        (Entity!.TryGetComponent<ViewComponent>(out var view) && view.ViewTypeId == viewType)
        || (Entity.TryGetComponent<ExtraLayerViewComponent>(out var extra) && extra.ViewTypeId == viewType);

    private void TellBlockersOfHead() => _blockerViews.ForEach(blocker => blocker.OnBecameHead(() => ShowAwake(true), () => ShowAwake(false)));

    private void ShowAwake(bool isAwake)
    {
        toy.IsAwake = isAwake;
        Owner.ScaleTo(isAwake ? AtHeadScale : 1, 0.25f).Ease(Ease.OutBack);
    }

    private void ShowAmount()
    {
        if (_isHidden)
            toy.Text = Unknown;
        else
            ShowBullets(_shooter?.Amount.Value ?? 0);
    }

    protected virtual void ShowBullets(int amount) => toy.Show(amount);

    // A merge shows its new number when it lands.
    private void OnAmountChanged(int amount)
    {
        (_formerAmount, _amount) = (_amount, amount);
        // A hidden shooter's changes are still noted; ShowAmount brings the current number after
        // the flip.
        if (!_isMerging && !_isHidden)
            ShowBullets(amount);
    }

    private void OnBulletFired(VedevIvuveBulletFiredSignalPayload bullet)
    {
        // Only sound and recoil are thinned out. With an interval of 0.1, shots at 0, 0.06 and
        // 0.12 seconds are answered at 0 and 0.12, because a skipped shot doesn't move _lastFire.
        if (bullet.MachineId != EntityId || Stage.Clock.Time - _lastFire < Level.Timing.ShootingInterval)
            return;
        _lastFire = Stage.Clock.Time;
        Level.Configuration.BulletFiredSounds.Play();
        toy.Recoil();
    }

    private void OnClickDenied(int machineId, MachineClickDeniedReason reason)
    {
        // Most blockers have their own answer to a tap.
        if (machineId != EntityId || (IsBlockerViewType(ViewType) && GetBlockerViewScenario(ViewType)?.ClickScenario != null))
            return;
        SoundManager.Instance?.PlaySoundFx(AudioClip.Get("boxWiggleCrate"), volume: 0.7f, isLooping: false);
        toy.Shake();
    }

    /// <summary>
    /// Goes by the kind named in the signal, not by ViewType, so each layer plays its own damage.
    /// </summary>
    private void OnBlockerDamaged(VedevIvuveBlockerDamagedPayload damaged)
        => GetBlockerViewScenario(damaged.BlockerViewTypeId)?.ContributorDamageScenario.ExecuteSafe();

    private void OnCupcakeRemoved() => GetBlockerViewScenario(ViewTypeIds.CupcakeTrayBlocker)?.UnlockScenario.ExecuteSafe();

    private void OnColorLayerChanged(VedevIvuveShooterColorLayerChangedPayload changed)
    {
        // The colour is read from the entity, not from the payload, so the entity must have its
        // new colour before the signal is sent.
        ApplyColorMaterial();
        GetBlockerViewScenario(ViewTypeIds.NestingJellyMachine)?.DamageScenario.ExecuteSafe();
    }
}
