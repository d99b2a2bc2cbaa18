namespace Varnholt;

// newData is the amount before it was kept from falling below zero; the wallet holds what the player has.
struct MoneyRefreshEvent { public double newData; }
struct GemRefreshEvent { public int newData; }
struct AdCountRefreshEvent { public int newData; }

struct WorldUnlockEvent { public World data; }
struct ShowWorldEvent { public World data; }
struct HideWorldEvent { public World data; }

/// <summary>The rating window may ask now.</summary>
struct RateFeatureActivateEvent;

struct PiggyBankActive { public PiggyBankComponent data; }
struct PiggyBankAddStar
{
    public PiggyBankComponent data;
    /// <summary>Where the star flies from.</summary>
    public Node transform;
}
struct PiggyBankClearStar { public PiggyBankComponent data; }

/// <summary>A new day has begun on the player's clock.</summary>
struct DailyMidnightCycleEvent;
/// <summary>A new week has begun, on Monday.</summary>
struct WeeklyCycleEvent;
