using static Zephyrine.RewardType;

namespace Zephyrine;

/// <summary>Presents one new thing by itself: it turns on a pedestal of light, and the player may take it up at once.</summary>
public static class RewardInterstitial
{
    /// <param name="Use">What the button does beside going on; null when there is nothing to do with it.</param>
    /// <param name="Name">Null for that of the reward.</param>
    /// <param name="Text">Null for what the reward does.</param>
    readonly record struct Presentation(string Message, Action? Use = null, string? Name = null, string? Text = null);

    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>Things that deserve a page, the greatest first.</summary>
    static readonly RewardType[] _order = [Character, TokenCharacter, Power, Attachment, Pet, Potion];

    /// <param name="EndsChallenge">It tells that a region challenge is over, and stands for all that this has brought.</param>
    public readonly record struct News(RewardData Reward, bool EndsChallenge);

    /// <summary>What is presented, each thing once.</summary>
    public static List<News> Choose(List<RewardData> rewards)
    {
        // Only rewards of a challenge that is over carry these words. Of several tiers the highest, which comes last, tells how it ended.
        var prizes = rewards.FindAll(static r => r is { AwardedFor: RewardData.Reason.GlobalChallenge, SubNote.Length: > 0 });
        var prize = Enumerable.Reverse(prizes).MinBy(PlaceOf);
        List<News> pages = [];
        if (prize is not null)
        {
            var shown = prize.Copy();
            (shown.Title, shown.SubNote) = (prizes[^1].Title, prizes[^1].SubNote);
            pages.Add(new(shown, EndsChallenge: true));
        }
        pages.AddRange(
            from reward in rewards
            let place = PlaceOf(reward)
            let isMoney = reward is { AwardedFor: RewardData.Reason.GlobalChallenge, SubNote.Length: 0, Type: Coins or Gems }
            where reward != prize && (place < _order.Length || isMoney)
            let order = isMoney ? 0 : Math.Max(place, 1)
            group reward by (Order: order, reward.Type, Thing: RewardLook.IsThing(reward.Type) ? reward.Value : reward.SubValue) into same
            orderby same.Key.Order
            select new News(RewardSection.Join(same), EndsChallenge: false)
        );
        return pages;
    }

    /// <summary>Tokens count for nothing until they are complete.</summary>
    static int PlaceOf(RewardData reward) =>
        Array.IndexOf(_order, reward.Type) is >= 0 and var place && (reward.Type != TokenCharacter || IsComplete(reward))
            ? place
            : _order.Length;

    static bool IsComplete(RewardData tokens) =>
        CharacterManager.GetCharacterDataByCharacterId(tokens.SubValue) is { Price: { CostType: CostType.Token } price }
        && !Player.IsCharacterPurchased(tokens.SubValue)
        && Player.GetTokensForCharacter(tokens.SubValue) >= price.Cost;

    /// <param name="left">The player goes on.</param>
    public static void Show(SceneObject page, News news, Action left)
    {
        var reward = news.Reward;
        var node = Kit.Cover(page, "Interstitial", Color.Hex("14161EF0"));
        var sheet = Kit.Node(node, "Sheet", Frame.Fill());
        Halo.Create(sheet, new(0, 70), 980);
        var shown = Present(sheet, reward);
        if (news.EndsChallenge)
            shown = shown with { Message = reward.Title + " 已结束!", Text = reward.SubNote };
        Kit.Text(sheet, shown.Message, Frame.Above(96, -110, 30), 74, Kit.Gold, name: "Message");
        Kit.Text(sheet, shown.Name ?? RewardLook.NameOf(reward), Frame.Below(66, 300, 40), 54, Kit.Light, name: "Name");
        string text = shown.Text ?? RewardLook.Explain(reward);
        Kit.Text(sheet, text, Frame.Below(80, 214, 60), 30, Kit.Pale, name: "Text", wraps: true);
        bool hasChoice = shown.Use is not null;
        string deed =
            hasChoice ? "装备"
            : reward.Type is Character or TokenCharacter ? "CONTINUE"
            : "收集";
        var place = Frame.At(Frame.Bottom, hasChoice ? 130 : 0, 70, 360, 120);
        Kit.Button(sheet, "Button_Green", place, deed, 58, () => Leave(shown.Use), "Equip");
        if (hasChoice)
            Kit.Button(sheet, "Button_Wood", Frame.At(Frame.Bottom, -200, 70, 250, 120), "稍后", 50, () => Leave(null), "Later");
        Tween.To(sheet, 0.6f, 1, 0.35f, scale => sheet.LocalScale = new(scale)).With(Ease.OutBack);
        Sparkles.Burst(sheet, new(0, 70), 26, 420);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.bonusMeterFull);
        // A new runner cheers himself.
        if (reward.Type != Character)
            AudioManager.Instance?.PlayFX(RewardLook.Of(reward.Type).Sound);

        void Leave(Action? use)
        {
            if (!node.IsAlive())
                return;
            use?.Invoke();
            node.Destroy();
            left();
        }
    }

    static Presentation Present(SceneObject sheet, RewardData reward)
    {
        var frame = Frame.At(Frame.Middle, 0, 70, 600, 680);
        var runner = Player.GetActiveCharacter()?.CharacterId ?? CharacterManager.DefaultCharacterID;
        switch (reward.Type)
        {
            case Character:
                // The shout comes after the fanfare, or it would step back behind it.
                ShowFigure(sheet, frame, reward.Value, newcomer => newcomer.Delay(0.4f, () => Cheer(reward.Value)));
                string name = RewardLook.NameOf(reward);
                var price = CharacterManager.GetCharacterDataByCharacterId(reward.Value)?.Price;
                return new(
                    reward.Value == WeeklyFeaturedRewardManager.GetFeaturedCharaterId() ? "已解锁 " + name
                        : price is { CostType: CostType.Totem or CostType.Scroll } ? Strings.Say("图腾设置完成")
                        : $"解锁 {name}!",
                    () => Player.ChooseCharacter(reward.Value)
                );
            case TokenCharacter when IsComplete(reward):
                ShowFigure(sheet, frame, reward.SubValue);
                var character = CharacterManager.GetCharacterDataByCharacterId(reward.SubValue)!;
                int cost = character.Price!.Cost;
                var bar = Kit.Bar(sheet, "Bar_Gold", Frame.At(Frame.Bottom, 0, 236, 420, 46));
                Kit.Text(bar.Object, $"{cost}/{cost}", Frame.Fill(8, 2, 8, 4), 30, Kit.Light);
                UIUtilities.SliderTween(bar, 1, 1).OnDone(() => UIUtilities.VibrateWidget(bar.Object.Get<Picture>()!, 46));
                return new(Strings.Say("卷轴设置完成"), Name: character.Label, Text: "");
            case Attachment:
                ShowFigure(sheet, frame, runner, figure => figure.Wear(hat: reward.Value));
                // The hat for a complete set comes unasked, so its page also tells for what it is.
                bool isOfSet = reward.AwardedFor == RewardData.Reason.CollectableCategoryComplete;
                return new(
                    "解锁新帽子",
                    AttachmentManager.IsAttachmentValidForCharacter(reward.Value, runner)
                        ? () => Player.EquipAttachment(reward.Value)
                        : null,
                    Text: isOfSet ? $"{reward.Note}\n{RewardLook.Explain(reward)}".Trim() : null
                );
            case Pet:
                ShowFigure(sheet, frame, runner, figure => figure.Wear(pet: reward.Value));
                return new("解锁新宠物", () => Player.EquipPet(reward.Value));
            case Power:
                ShowIcon(sheet, reward);
                bool canUse = Player.IsProperCharacterSelectedForPower(reward.Value) && !Player.IsPowerEquipped(reward.Value);
                return new("解锁新技能", canUse ? () => Player.EquipPower(reward.Value) : null);
            default:
                ShowIcon(sheet, reward);
                // Money has a page of its own only where a challenge pays it.
                return new(reward.Type == Potion ? "获得道具!" : "Global Challenge Reward!", Name: RewardLook.TextOf(reward));
        }
    }

    static void ShowIcon(SceneObject sheet, RewardData reward)
    {
        var icon = RewardLook.Show(sheet, reward, Frame.At(Frame.Middle, 0, 70, 330, 330));
        Tween
            .To(icon, -8, 8, 1.4f, tilt => icon.LocalRotation = Space.FromAngles(0, 0, tilt))
            .With(Ease.InOutSine)
            .Repeat(0, Loop.BackAndForth);
    }

    /// <summary>The character's voice has come with its figure.</summary>
    static void Cheer(int character)
    {
        if (CharacterManager.GetCharacterDataByCharacterId(character) is { } runner)
            AudioManager.Instance?.PlayVoiceFX(AudioManager.Effects.woohoo, runner.IsFemale, own: runner.Voice);
    }

    static void ShowFigure(SceneObject sheet, Frame frame, int character, Action<Mannequin>? dress = null)
    {
        var figure = FigureView.Create(sheet, frame);
        figure.View.Height = 2.3f;
        figure.Show(character, came =>
        {
            dress?.Invoke(came);
            came.Rejoice();
        });
    }
}
