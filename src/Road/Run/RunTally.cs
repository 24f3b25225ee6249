namespace Zephyrine;

/// <summary>Counts what happens in a run, turns it into score and shows it.</summary>
public sealed class RunTally(ZPGameRunner game)
{
    /// <summary>Banners come every so many metres, and more rarely once the runner has come far.</summary>
    const int EarlyMilestoneSpan = 250,
        LateMilestoneSpan = 500,
        EarlyToLateDistance = 1249;
    const int BarrelCoins = 20,
        BarrelPowerPoints = 25;
    const string BestScoreText = "个人最高分!";

    int _lastMilestone;

    public GameStats Stats { get; private set; } = new();

    /// <summary>The last run that was ended with saving.</summary>
    public GameStats LastGameStats { get; private set; } = new();
    IUIHUDController? HUD => game.HUDController;
    ZPRunnerPawn? Runner => game.Stage.TheRunner;

    /// <summary>
    /// What the player is shown of the run. The way of a lesson does not count, nor do the points of a run that begins with lessons:
    /// nobody sees what will be gone.
    /// </summary>
    public int Score => game.Tutorials.IsWholeRun ? 0 : Stats.Score;
    public float Metres => game.Tutorials.IsActive ? game.Tutorials.MetresBefore : Stats.DistanceTraveled;

    public void Begin() => (Stats, _lastMilestone) = (new(), 0);

    /// <summary>Takes the player's multipliers and best score, and the price of a revival from the configuration.</summary>
    public void TakeMultipliers()
    {
        Stats.ScoreMultiplier = GameProfile.GetScoreMultiplier();
        Stats.CoinMultiplierBoost = (int)GameProfile.GetCoinMultiplierBoost();
        Stats.ResurrectionCost = GameplayDesignManager.CostPerSaveMe;
        Stats.BestHighScore = GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore);
    }

    public void Settle()
    {
        Stats.DeathType = Runner?.Dangers.DeathType ?? DeathTypes.None;
        Stats.Character = CharacterManager.ActiveCharacterData?.CharacterId ?? CharacterManager.DefaultCharacterID;
        LastGameStats = Stats.Copy();
    }

    /// <summary>Takes the counts back to an earlier state, as when a lesson begins again.</summary>
    public void GoBackTo(GameStats before)
    {
        Stats = before.Copy();
        HUD?.SetScore(Score);
        HUD?.SetCoinCount(Stats.CoinCountTotal);
        HUD?.SetGemCount(Stats.GemCountTotal);
    }

    // Score, coins and gems

    public void AddScore(int value)
    {
        if (value < 1)
            return;
        Stats.Score = int.CreateSaturating(Stats.Score + (long)value * Stats.ScoreMultiplier);
        HUD?.SetScore(Score);
    }

    /// <summary>Points that come all at once: the player is told what for.</summary>
    /// <param name="icon">Stands for the reason.</param>
    public void AddBonus(string icon, int value)
    {
        AddScore(value);
        if (!game.Tutorials.IsActive)
            HUD?.ShowBonus(icon, value * Stats.ScoreMultiplier);
    }

    public void AddCoinsToScore(int count, bool ignoreMultiplier)
    {
        if (count < 1)
            return;
        long coins = ignoreMultiplier ? count : (long)count * RewardedAdManager.Boost(Stats.CoinMultiplierBoost);
        Stats.CoinCountTotal = int.CreateSaturating(Stats.CoinCountTotal + coins);
        if (Stats.DistanceForFirstCoin < 0 && !game.Tutorials.IsActive)
            Stats.DistanceForFirstCoin = (int)Stats.DistanceTraveled;
        game.Goals.Break(ObjectiveFilterType.WithoutCoins);
        HUD?.SetCoinCount(Stats.CoinCountTotal);
    }

    /// <summary>Gems are the player's at once, even if the run is given up.</summary>
    public void AddGems(int count, string source)
    {
        if (count < 1)
            return;
        Stats.GemCountTotal += count;
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Gems, count, "AddGems_" + source, inSerialize: false);
        HUD?.SetGemCount(Stats.GemCountTotal);
    }

    /// <summary>The runner took something; an amount above 0 replaces the usual one.</summary>
    public void NotifyItemPickedUp(BonusItemType item, bool ignoreMultiplier = false, float inOverrideValue = -1)
    {
        if (Runner is not { } runner)
            return;
        if (item >= 0)
            Stats.CollectedBonusItemPerRun[(int)item]++;
        if (item is BonusItemType.Coin or BonusItemType.CoinDouble or BonusItemType.CoinTriple)
        {
            int coins = inOverrideValue > 0 ? (int)inOverrideValue : (int)item + 1;
            AudioManager.Instance?.PlayCoin();
            runner.Meter.AddCoins(coins, ignoreMultiplier);
            AddScore(coins);
            return;
        }
        switch (item)
        {
            case BonusItemType.Gem:
                AddGems(inOverrideValue > 0 ? (int)inOverrideValue : 1, "PickUp");
                break;
            case BonusItemType.Totem:
                var found = PlayerServices.Current.Totems.OnPicked();
                AudioManager.Instance?.PlayFX(found);
                break;
            case BonusItemType.YellowBarrelPortion:
                runner.Meter.AddCoins(BarrelCoins, ignoreMultiplier);
                break;
            case BonusItemType.GoldBarrelPortion:
                runner.Meter.AddPowerPoints(BarrelPowerPoints);
                break;
            default:
                if (item is BonusItemType.Vacuum or BonusItemType.Boost or BonusItemType.MegaCoin or BonusItemType.Shield)
                    CountPowerup();
                PickupManager.Instance?.OnItemPickedUp(item, item >= 0 ? Stats.CollectedBonusItemPerRun[(int)item] : 0);
                break;
        }
        if (item != BonusItemType.Gem && inOverrideValue > 0)
            runner.Powers.ActivatePower(item, inOverrideValue);
        else
            runner.Meter.PickupItem(item);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.bonusPickup);
    }

    void CountPowerup()
    {
        Stats.PowerupsCollectedThisRun++;
        game.Goals.Break(ObjectiveFilterType.WithoutPowerups);
    }

    // Distance

    /// <summary>Counts the frame and returns its metres. A metre is a point.</summary>
    public float UpdateStats(ZPRunnerPawn runner)
    {
        float metres = runner.AdjustedDeltaDistance;
        if (runner.IsDead || runner.IsFalling)
            return metres;
        Stats.DistanceTraveled += metres;
        Stats.TimeInRun += Time.Delta;
        Stats.DistanceRemainder += metres;
        int points = (int)Stats.DistanceRemainder;
        Stats.DistanceRemainder -= points;
        AddScore(points);
        return metres;
    }

    public void ShowMilestone()
    {
        // The way of a lesson does not count.
        if (HUD is not { } hud || game.Tutorials.IsActive)
            return;
        int span = Stats.DistanceTraveled < EarlyToLateDistance ? EarlyMilestoneSpan : LateMilestoneSpan;
        if (Stats.DistanceTraveled < _lastMilestone + span)
            return;
        _lastMilestone += span;
        hud.ShowMilestoneBanner(_lastMilestone);
    }

    public void CheckHighScore(ZPRunnerPawn runner)
    {
        // In a lesson the player has enough to read.
        if (Stats.NewHighScore || Stats.Score <= Stats.BestHighScore || game.Tutorials.IsActive)
            return;
        Stats.NewHighScore = true;
        if (Stats.BestHighScore <= 0 || HUD is not { } hud)
            return;
        hud.ShowHighScore(BestScoreText);
        runner.OnHighScore();
    }

    // What the runner does

    public void NotifyRunnerJump()
    {
        Stats.JumpsThisRun++;
        if (Runner is { } runner)
            PerkManager.Instance.Count(PerkCount.Jumps, 1, runner);
        game.Stage.TheChaserController?.OnRunnerJump();
    }

    public void NotifyRunnerDuck() => Stats.DucksThisRun++;

    public void UpdateStatsOnStumble()
    {
        Stats.StumblesThisRun++;
        if (Runner is { } runner)
            PerkManager.Instance.OnStumble(runner);
        game.Goals.Break(ObjectiveFilterType.WithoutStumble);
    }

    public void CountRevival()
    {
        Stats.ResurrectsThisRun++;
        var player = GameProfile.GetActiveUserData();
        player.GameStatsMgr.UpdateStat(player.activePlayerCharacter, game.Stage.GameRegionID, GameStatsManager.Stats.Type.TotalRess, 1);
    }

    public void NotifyRunnerShadow(bool inShadow, bool inImmediate) => game.Stage.TheChaser?.SetInShadow(inShadow, inImmediate);

    // The power meter

    public void UpdatePowerProgress(float percent) => HUD?.SetPowerPercent(percent);

    public void OnPoweredUp() => HUD?.ShowGlow();

    public void OnPowerOver() => HUD?.FadePowerGlow();

    public void SetBlinkPowerSpeed(float modifier) => HUD?.SetBlinkPowerSpeed(modifier);

    public void OnPowerStarted()
    {
        Stats.PowerMetersUsedThisRun++;
        game.Goals.Break(ObjectiveFilterType.WithoutPowerups);
        HUD?.BlinkPowerGlow();
    }
}
