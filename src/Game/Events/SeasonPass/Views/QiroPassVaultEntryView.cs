/*
 * Draws the vault row: its lock, its safe, a coin bar with text, and the last piece of the path's
 * line. SetData shows an item at once. For the filling, SetVaultInitialProgress puts the bars at
 * their starting value and SetVaultActive moves them to the current one, while CancelAnimations
 * jumps to the end. These immediate changes go through SetVaultValue, which also sets lock and
 * line from the stored item. Bar and text get the same values in each place, so that they agree.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Path;
using Oravine.Game.Events.SeasonPass.Views.Bars;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>The vault at the path's end, which fills with coins once all missions are done.</summary>
public sealed class QiroPassVaultEntryView : Button
{
    private const int StartValue = 0;
    private const float AnimationDuration = 0.6f;
    private const float Frame = 16;

    private readonly Picture _safe = new("icons/vault") { Offset = new(-352, 10), Size = new(256), Shadow = 10 };
    private readonly Plate _vaultLock = Marks.Lock(84);
    private readonly LocalizedText _descriptionTextPartialAllowed = Words("PASS_VAULT_PARTIAL");
    private readonly LocalizedText _descriptionTextPartialNotAllowed = Words("PASS_VAULT_FULL");
    private readonly Picture _lineBarProgress = new(null, "Line") { Anchor = Side.Top, Offset = new(0, 18), Size = new(28, 48), Color = Palette.Yellow };
    private readonly QiroPassProgressBar _vaultProgressBar;
    private readonly QiroPassTextProgressBar _vaultTextBar;
    private readonly VaultProgressBarTipPositioner _tipPositioner;
    private IQiroPassBalanceDataProvider _balance = null!;
    /// <summary>
    /// Null until SetData, and kept by UnloadVisualState. SetVaultValue reads it without a check,
    /// so CancelAnimations too needs an item to have been set.
    /// </summary>
    private QiroPassMissionItemData? _item;

    public QiroPassVaultEntryView() : base("Vault")
    {
        (AnchorMin, AnchorMax, Size, PressedScale, AnswersHover) = (Side.TopLeft, Side.TopRight, new(0, 340), 0.98f, false);
        var text = new LocalizedText(name: "Vault coins") { Inset = new(60, 30, 0, 2), Style = Lettering.Edged(44) };
        var bar = new ProgressBar { Offset = new(136, -68), Size = new(640, 66), Label = { Active = false } };
        var tip = new Slot("Tip") { Anchor = Side.Left, Size = new(66), Content = [Marks.Sparkle(0, 0, 72)] };
        bar.Content = [tip, text, new Picture("icons/coin") { Anchor = Side.Left, Offset = new(4, 0), Size = new(92) }];
        _vaultProgressBar = new(new() { Accessor = new GenericFloatAccessor(() => bar.Value, value => bar.Value = value) });
        _vaultTextBar = new(new() { Text = text });
        // The tip turns for as long as the row lives; linear easing keeps its speed even where one
        // loop meets the next.
        _tipPositioner = new(QiroPassVaultProgressBarConfig.Default, bar, tip, tip.TurnBy(new(0, 0, -180), 1.6f).Ease(Ease.Linear).Loops(-1));
        var title = new Label(Text.Of("PASS_VAULT"), "Title") { Offset = new(136, 72), Size = new(640, 66), Style = Lettering.Edged(60), Color = Tone.Yellow.Light };
        Content =
        [
            _lineBarProgress,
            new Plate(Moulds.GoldFrame, "Frame")
            {
                Inset = new(40, 40, 40, 20),
                Content = [new Plate(Moulds.VioletRays, "Rays") { Inset = new(Frame, Frame, Frame, Frame + Moulds.GoldFrame.Lip) }],
            },
            _safe, title, _descriptionTextPartialAllowed, _descriptionTextPartialNotAllowed, bar,
            new Slot("Lock") { Inset = new(40, 40, 40, 20), Content = [_vaultLock] }, _vaultProgressBar, _vaultTextBar,
        ];
        Clicked += OnVaultClick;
    }

    /// <summary>
    /// Asks the balance at each read and counts a failed lookup as not purchased. The lock drawn by
    /// SetVaultValue follows the item's own PremiumPassPurchased instead.
    /// </summary>
    public bool IsPurchased => _item != null && _balance.TryGetPurchased(_item.EventId, out var purchased) && purchased;

    private QiroPassVaultData? Vault => _item?.QiroPassVaultData;

    [Inject]
    public void Inject(IQiroPassBalanceDataProvider balance) => _balance = balance;

    public void SetData(QiroPassMissionItemData item)
    {
        _item = item;
        SetVaultValue(Vault?.CurrentVaultValue ?? 0);
        // Just one of the two descriptions shows; an item without vault data gets the one for a
        // full vault.
        _descriptionTextPartialAllowed.Active = Vault is { AllowPartialCollect: true };
        _descriptionTextPartialNotAllowed.Active = !_descriptionTextPartialAllowed.Active;
    }

    /// <summary>
    /// Clears only bar, text and tip. Lock, line and item stay until the next SetData.
    /// </summary>
    public void UnloadVisualState() => ShowValue(0, 0);

    public async Task SetVaultUnlockedState(bool passIsPurchased, bool playAnimation)
    {
        // Plays only if the lock is showing, so a repeated call does not animate again. Afterwards
        // the lock's visibility is set from passIsPurchased, and its alpha and scale are restored,
        // since the row may later need the lock again.
        if (playAnimation && _vaultLock.Active)
        {
            await _vaultLock.Jump(0.35f, 0.4f).Finished();
            await _vaultLock.PopOut().Finished();
        }

        (_vaultLock.Active, _vaultLock.Alpha, _vaultLock.Scale) = (!passIsPurchased, 1, Vector3.One);
    }

    public void SetVaultInitialProgress()
    {
        // With 200 before and 350 now, this shows 200 if the progress is not up to date, leaving
        // 150 for the filling, and 350 if it is. Without vault data it shows 0.
        if (_item != null)
            SetVaultValue(Vault is not { } vault ? 0 : vault.ProgressUpToDate ? vault.CurrentVaultValue : vault.PreviousVaultValue);
    }

    /// <summary>Stops filling, and shows all that the vault holds.</summary>
    public void CancelAnimations()
    {
        // Both animations end before the value is set, or a running one could write over it.
        _vaultProgressBar.CancelProgressBarAnimation();
        _vaultTextBar.CancelProgressBarAnimation();
        SetVaultValue(Vault?.CurrentVaultValue ?? 0);
    }

    /// <summary>The line has reached the vault.</summary>
    public void PlayVaultActivationAnimation()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassUnlock);
        _safe.Jump(0.2f, 0.6f);
        UpdateMissionProgressStateBar(true);
    }

    /// <summary>Fills the vault from where the player last saw it.</summary>
    /// <param name="triggerProgressAnimation">Only lets the safe answer the coins that arrive.</param>
    public async Task SetVaultActive(bool triggerProgressAnimation)
    {
        if (Vault is not { } vault)
            return;
        // In this case the bars are left alone and the task ends at once, without waiting for the
        // jump.
        if (triggerProgressAnimation)
        {
            _safe.Jump(0.12f, 0.35f);
            return;
        }

        var passed = _item!.CurrentMission - vault.PreviousMissionIndex;
        // The more missions were passed, the shorter the filling: 5 give 0.6 * 10 / 5 = 1.2
        // seconds, 10 give 0.6 and 20 give 0.3. Zero or fewer would break the division or turn the
        // time negative, so they get the plain 0.6.
        var duration = passed > 0 ? AnimationDuration * 10 / passed : AnimationDuration;
        // While the vault is not activated the target is 0, whatever it holds.
        var (old, now) = (vault.PreviousVaultValue, vault.ActivateVault ? vault.CurrentVaultValue : 0);
        // Both bars get the same time, so that the number and the fill arrive together.
        _vaultProgressBar.OverrideDuration(duration, duration);
        _vaultTextBar.OverrideDuration(duration, duration);
        var filling = Task.WhenAll(
            _vaultProgressBar.ShowProgressAsync(old, now, StartValue, vault.MaxVaultValue), _vaultTextBar.ShowProgressAsync(old, now, StartValue, vault.MaxVaultValue));
        // The bars move by themselves but the tip does not, so it is placed anew each frame until
        // both are done. The token ends the wait if the bar is destroyed.
        while (!filling.IsCompleted)
        {
            _tipPositioner.UpdateProgressBarTip();
            await Wait.NextFrame(_vaultProgressBar.DestroyToken);
        }

        // Already completed here; awaiting it passes on an exception from either bar, which the
        // loop alone would swallow.
        await filling;
    }

    /// <summary>The piece of the path's line that leads into the vault.</summary>
    public void UpdateMissionProgressStateBar(bool active) => _lineBarProgress.Active = active;

    public void OnVaultClick()
    {
        // IsPurchased is also false when there is no item, hence the second test before the item
        // is read.
        if (!IsPurchased && _item != null)
            SignalBus.Get<QiroPassShowOfferPopupSignal>().Invoke(_item.EventId, new("vault", _item.ImpressionSource, ItemsList: null, Sku: null));
    }

    private static LocalizedText Words(string key) =>
        new(Text.Of(key), "Description") { Offset = new(136, 8), Size = new(640, 56), Style = Lettering.Edged(38), Color = Color.White };

    private void SetVaultValue(int value)
    {
        // Without vault data the maximum is 0, so the bars get an empty range from 0 to 0.
        ShowValue(value, Vault?.MaxVaultValue ?? 0);
        // Without animation the method reaches no await, so the lock is already set when this call
        // returns.
        SetVaultUnlockedState(_item!.PremiumPassPurchased, playAnimation: false).Forget(QiroPassLiveOpConst.Tag);
        // With 29 as the last mission before the vault, the piece shows from a current mission of
        // 30 on and stays hidden at 29.
        UpdateMissionProgressStateBar(_item.CurrentMission > _item.LastNonVaultMissionIndex);
    }

    private void ShowValue(int value, int max)
    {
        _vaultProgressBar.SetProgress(value, StartValue, max);
        _vaultTextBar.SetProgress(value, StartValue, max);
        // Comes last, because the tip is placed by the bar that was just set.
        _tipPositioner.UpdateProgressBarTip();
    }
}
