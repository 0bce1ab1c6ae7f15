using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Promotions.Views;

namespace Oravine.Game.Economy.Promotions.Looks;

/// <summary>What the states of an offer do to its card, its marks and its button. All cards share it.</summary>
internal sealed class OfferLook
{
    private static readonly Mould Claimable = Moulds.ChosenCard with { Blur = 0, Outline = 7 };

    private readonly Picture _tick = Marks.Tick(120);
    private readonly Plate _lock = Marks.Lock();
    private readonly PromotionOfferView _view;
    private readonly Element _root;
    private readonly Plate _card;
    private readonly Element? _action;
    private readonly Mould _open;

    private OfferLook(PromotionOfferView view, Element root, Plate card, Element? action)
    {
        (_view, _root, _card, _action, _open) = (view, root, card, action, card.Mould);
        root.Content = [_lock, _tick, view];
        if (action is MouldedButton { Parent: var place } && place == root)
            (_tick.Anchor, _tick.Offset) = (action.Anchor, action.Offset + (new Vector2(0.5f) - action.Pivot) * action.Size);
    }

    private enum Standing { Locked, LockedComplete, UnderWay, Open, Complete, Claimed }

    /// <summary>Puts the view on its root, with a scenario for every state that its kind can reach.</summary>
    /// <param name="action">The button, or what stands for it; it gives way to the tick.</param>
    public static T Dress<T>(T view, Element root, Plate card, Element? action) where T : PromotionOfferView
    {
        new OfferLook(view, root, card, action).AddScenarios();
        return view;
    }

    /// <summary>Puts a scenario on an object. It plays again after it was cut short.</summary>
    public static Scenario On(SceneObject owner, Scenario scenario)
    {
        scenario.UncancelTokenOnPlay = true;
        owner.Add(scenario);
        return scenario;
    }

    /// <summary>A scenario that only sets things.</summary>
    public static Scenario Setting(SceneObject owner, Action set) => On(owner, new() { _ => set() });

    private void AddScenarios()
    {
        var unlocked = _view is PromotionMissionView ? Standing.UnderWay : Standing.Open;
        Rest(PromotionOfferViewState.IdleLocked, Standing.Locked);
        Rest(PromotionOfferViewState.IdleUnlocked, unlocked);
        Rest(PromotionOfferViewState.IdleClaimable, Standing.Complete);
        Rest(PromotionOfferViewState.IdleLockedClaimable, Standing.LockedComplete);
        Rest(PromotionOfferViewState.IdleClaimed, Standing.Claimed);
        Change(PromotionOfferViewState.Unlocked, unlocked);
        Change(PromotionOfferViewState.Claimable, Standing.Complete);
        Change(PromotionOfferViewState.UnlockToClaimable, Standing.Complete);
        Change(PromotionOfferViewState.UnlockedClaimable, Standing.Complete);
        Change(PromotionOfferViewState.LockedClaimable, Standing.LockedComplete);
        Add(PromotionOfferViewState.Claimed, new() { _ => Show(Standing.Claimed), _ => _tick.PopIn(), _ => Tween.Call(0.25f), _ => _view.OnClaimAnimationFinished() });

        _view.PreEntranceScenario = Setting(_root, () => _root.Alpha = 0);
        _view.IdleEntranceScenario = Setting(_root, () => (_root.Alpha, _root.Scale) = (1, Vector3.One));
        _view.EntranceScenario = On(_root, new() { _ => _root.PopIn(0.25f) });
        _view.GroupDeletedScenario = Setting(_root, () => (_card.Mould, _root.Interactable) = (Moulds.PaleCard, false));
        _view.ReleaseBlockScenario = On(_root, new() { _ => Bounce(_root, 0.04f) });
        _view.LockedOfferClicked = On(_root, new() { _ => Bounce(_lock, 0.4f) });
    }

    private static Tween Bounce(Element bounced, float by) => bounced.PunchScale(new(by), 0.3f, swings: 2);

    private void Add(PromotionOfferViewState state, Scenario scenario) => _view.StateToScenario.Add(new(state, On(_root, scenario)));

    private void Rest(PromotionOfferViewState state, Standing standing) => Add(state, new() { _ => Show(standing) });

    // Nobody waits for the bounce: a tap during it counts.
    private void Change(PromotionOfferViewState state, Standing standing) => Add(state, new() { _ => Show(standing), { _ => Bounce(_card, 0.05f), false } });

    // Among free offers a price in coins must not look like one of them.
    private Tone OpenToneOf(MouldedButton button) => button is SmallButton && _view.CostsCoins ? Tone.Yellow : Tone.Green;

    private void Show(Standing standing)
    {
        _card.Mould = standing switch
        {
            Standing.Locked or Standing.Claimed => Moulds.PaleCard,
            Standing.Complete => Claimable,
            _ => _open,
        };
        (_lock.Active, _tick.Active) = (standing is Standing.Locked or Standing.LockedComplete, standing == Standing.Claimed);
        _view.RewardsHolder?.Element.Alpha = standing == Standing.Claimed ? 0.5f : 1;
        if (_action is MouldedButton button)
            (button.Active, button.Tone) = (standing != Standing.Claimed, standing is Standing.Open or Standing.Complete ? OpenToneOf(button) : Tone.Off);
        else
            _action?.Active = standing == Standing.Complete;
    }
}
