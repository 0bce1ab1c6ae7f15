namespace Oravine.Game.Play.Boosters.SuperBooster;

public static class SuperBoosterConsts
{
    /// <summary>The one super booster's name; also that of its toggle.</summary>
    public const string SuperChameleon = "vi_super_booster";

    public const string InfoOpenStepKey = "introduce_super_booster";
    public const string InfoCloseStepKey = "introduce_super_booster_step_2";
    public const string FeaturePopupShownKey = "FeaturePopupShown";
    public const string CanFeatureActivePopupShowKey = "FeatureActivePopupShow";
    public const string SuperBoosterBadge = "SuperBoosterBadge";
    public const string InLevelRecoveryDomain = "SuperBooster";
    public const string ViActivationPopupAddressableKey = "VI_SuperBooster_Activation_Popup";
}

/// <summary>What views compare the handler's state with.</summary>
public static class SuperBoosterStateConsts
{
    public const string AccumulatingState = nameof(AccumulatingState);
    public const string ActiveState = nameof(ActiveState);
    public const string FeatureNotActiveState = nameof(FeatureNotActiveState);
    public const string InitializationState = nameof(InitializationState);
    public const string LockedState = nameof(LockedState);
}
