namespace Zephyrine;

/// <summary>Words, icons, colours and movements that other screens may ask for.</summary>
public static class SpareLooks
{
    const string LogChannel = "UIUtilities";

    /// <summary>Whether something comes or goes, and on which side of the window.</summary>
    public enum TweenDirection
    {
        InFromLeft,
        InFromRight,
        OutToLeft,
        OutToRight,
    }

    /// <summary>The curves and seconds with which something comes and goes.</summary>
    public readonly record struct TweenCurvePack(Ease EntryCurve, float EntryTime, Ease ExitCurve, float ExitTime);

    extension(UIUtilities)
    {
        /// <summary>The name of the currency; empty for rewards that are no money.</summary>
        public static string GetStringForCurrencyTypeAndAmount(RewardType inRewardType, int inRewardValue) =>
            inRewardType switch
            {
                RewardType.Coins => inRewardValue == 1 ? "Coin" : "Coins",
                RewardType.Gems => inRewardValue == 1 ? "Gem" : "Gems",
                RewardType.TokenRegion or RewardType.TokenCharacter or RewardType.TokenAttachment => inRewardValue == 1
                    ? "Token"
                    : "Tokens",
                _ => "",
            };

        public static string GetCurrencyDisplayName(CostType inCostType, bool isPlural) =>
            inCostType switch
            {
                CostType.Coin => isPlural ? "Coins" : "Coin",
                CostType.Special => isPlural ? "Gems" : "Gem",
                _ => "",
            };

        /// <summary>The same icon for every amount.</summary>
        /// <param name="inRewardValue">Which power it is.</param>
        public static string FindBasicSpriteForReward(RewardType inReward, int inRewardValue) =>
            inReward switch
            {
                RewardType.Coins => "Icon_Coin",
                RewardType.Gems => "Icon_Gem",
                RewardType.Character or RewardType.TokenCharacter or RewardType.Pet => "Portrait_Blank",
                RewardType.Chest => "Icon_ChestFree",
                RewardType.ScoreMultiplier => "Icon_ChalStar",
                RewardType.Power when PowerStore.PowerFromID(inRewardValue) is { } power => power.IconName,
                _ => "powerup_question_mark",
            };

        /// <summary>An empty text leaves the one that stands there.</summary>
        public static void SetChildObjectUILabelData(
            SceneObject? inParentGO,
            string inChildGOName,
            string inChildLabelText,
            Color inChildLabelColor
        )
        {
            if (FindChild<Label>(inParentGO, inChildGOName) is not { } label)
                return;
            label.Tint = inChildLabelColor;
            if (inChildLabelText.Length > 0)
                label.Text = inChildLabelText;
        }

        public static void SetChildObjectUISpriteData(SceneObject? inParentGO, string inChildGOName, Color inChildLabelColor)
        {
            if (FindChild<Picture>(inParentGO, inChildGOName) is { } picture)
                picture.Tint = inChildLabelColor;
        }

        /// <summary>Scales a model to a size, and puts it in the middle of its parent.</summary>
        public static void ConformMeshObjectToUiSpace(SceneObject inObject, float inSize) => ModelView.Fit(inObject, inSize, Vector3.Zero);

        /// <summary>Moves something from beyond a side of the window to the middle, or back.</summary>
        public static Tween PlayTweenAcrossScreen(
            Area inTweenContainer,
            TweenDirection inDirection,
            TweenCurvePack inCurves,
            float inDelay = 0
        )
        {
            bool isOut = inDirection >= TweenDirection.OutToLeft;
            float beyond = 2 * Screen.Current.Whole.X * (inDirection is TweenDirection.InFromRight or TweenDirection.OutToRight ? 1 : -1);
            float from = isOut ? 0 : beyond,
                to = isOut ? beyond : 0;
            Move(from);
            return Tween
                .To(inTweenContainer, from, to, isOut ? inCurves.ExitTime : inCurves.EntryTime, Move)
                .With(isOut ? inCurves.ExitCurve : inCurves.EntryCurve)
                .After(inDelay);

            void Move(float x) => inTweenContainer.Position = inTweenContainer.Position with { X = x };
        }
    }

    static T? FindChild<T>(SceneObject? parent, string name)
        where T : Component
    {
        KorvexLog.ErrorIf(parent is null || name.Length == 0, LogChannel, "no child '{0}' of '{1}'", name, parent?.Name);
        return name.Length == 0 ? null : parent?.Find(name)?.Get<T>();
    }

    extension(UICharacterHelper)
    {
        /// <summary>Only an outfit has a second line, and then the name stands above it.</summary>
        /// <param name="inCharacterNameCenterLabel">Shows the name of somebody without one.</param>
        public static void SetUpCostumeNameLabel(
            Label inCostumeLabel,
            int inCharacterId,
            Label inCharacterNameLabel,
            Label inCharacterNameCenterLabel
        )
        {
            inCostumeLabel.Text = CharacterManager.GetCharacterDataByCharacterId(inCharacterId)?.BundleInfo.CostumeName ?? "";
            bool isOutfit = inCostumeLabel.Text.Length > 0;
            inCostumeLabel.Object.Active = inCharacterNameLabel.Object.Active = isOutfit;
            inCharacterNameCenterLabel.Object.Active = !isOutfit;
        }

        public static bool CanEquipHat(int inCharacterId) => UICharacterHelper.CanShowHatButton(inCharacterId);
    }

    extension(UIManager menus)
    {
        public bool IsSceneActive(string inSceneName) => menus.ActiveMenu?.Object.Name == inSceneName;

        public bool IsOnlyScenenOpen(string inSceneName) => menus.IsSceneActive(inSceneName) && !menus.HasStack;

        public bool AreAnyFrontEndScenesOpen() => menus.Menus.Any(menu => menu.Value.Set == UIMenuSet.FrontEnd && menus.IsOpen(menu.Key));
    }
}
