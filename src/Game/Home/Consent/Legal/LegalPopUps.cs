using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Consent.Legal;

/// <summary>The three pop-ups that ask for the player's agreement.</summary>
public static class LegalPopUps
{
    // Here agreement has to be given point by point.
    private const string Korea = "KR";

    public static SceneObject Build() => new Slot("Legal")
    {
        Inset = default,
        Content =
        [
            new Canvas { OverrideSorting = true, Layer = SortingLayers.WeakConnection },
            new LegalPermissionManager(
            [
                new(LegalPermissionDisplayType.NewUser, () => PopUp("LEGAL_WELCOME", icon: null, "LEGAL_AGREE_TERMS", "LEGAL_AGREE_PRIVACY")),
                new(LegalPermissionDisplayType.PrivacyPolicyChanged, () => PopUp("LEGAL_PRIVACY_CHANGED", "icons/lock", "LEGAL_AGREE_PRIVACY")),
                new(LegalPermissionDisplayType.TermsAndConditionsChanged, () => PopUp("LEGAL_TERMS_CHANGED", "icons/mail", "LEGAL_AGREE_TERMS")),
            ]),
        ],
    };

    private static TermsAndConditionPopUp PopUp(string key, string? icon, params string[] points)
    {
        var popup = new TermsAndConditionPopUp();
        var korean = View(popup, key, icon, points);
        popup.DefaultTerms = View(popup, key, icon, points: []);
        popup.CountriesTerms = [new(Korea, korean)];
        _ = new Slot(key) { Inset = default, Active = false, Content = [popup.DefaultTerms.Owner, korean.Owner, popup] };
        return popup;
    }

    private static TermsAndConditionPopUpView View(TermsAndConditionPopUp popup, string key, string? icon, string[] points)
    {
        var message = MessageLayout.Message(Text.Of($"{key}_TEXT"));
        var accept = new BigButton(Text.Of("LEGAL_ACCEPT"), popup.OnConfirmButtonDown);
        Switch[] switches = [.. points.Select(point => new Switch { Name = point, Dock = Side.Right })];
        var view = new TermsAndConditionPopUpView(message, accept, switches);
        var title = Text.Of($"{key}_TITLE");
        Element[] content = [message, .. switches.Select(Point), accept];

        // New players see where the journey goes.
        var root = icon == null
            ? MessageLayout.BuildWithScenery(view, "Terms", title, onClose: null, "headers/valley", content)
            : MessageLayout.Build(view, "Terms", title, onClose: null, [MessageLayout.Icon(icon), .. content]);
        root.Active = false;
        return view;
    }

    private static Slot Point(Switch agreement) => new("Point")
    {
        Size = new(800, 100),
        Content =
        [
            new Label(Text.Of(agreement.Name)) { Size = new(600, 100), Dock = Side.Left, Style = Lettering.OneLine(44), Color = Palette.Plum },
            agreement,
        ],
    };
}
