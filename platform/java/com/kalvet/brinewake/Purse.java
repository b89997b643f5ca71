package com.kalvet.brinewake;

import java.time.LocalDate;
import java.util.Locale;

/** Pays for the game's gold. A desktop has no shop that takes real money: this is play money, and says so. */
final class Purse {
    /** Of the gold packs, in cents. */
    private static final int[] PRICES = {499, 999, 1999, 4999, 9999, 14999};
    private static final int AT_FIRST = 2000, EACH_DAY = 500, MOST = 15000;

    private Purse() {}

    static void buy(int pack, String order) {
        if (pack < 0 || pack >= PRICES.length) return;
        int money = money(), price = PRICES[pack];
        if (money < price) {
            Screen.showBox(Screen.text("purse.title"), sentence("purse.short", price, money));
            cancel(pack);
        } else {
            Brinewake.y11(0, pack);
            Screen.ask(Screen.text("purse.title"), sentence("purse.ask", price, money),
                    Screen.text("purse.pay"), () -> pay(pack, order), Screen.text("purse.keep"), () -> cancel(pack));
        }
    }

    private static void pay(int pack, String order) {
        int rest = money() - PRICES[pack];
        GameUtils.saveNumWithKey("purse", rest);
        Brinewake.y11(1, pack);
        Brinewake.y8(pack, order + "_" + nextNumber());
        Screen.showBox(Screen.text("purse.title"), sentence("purse.paid", PRICES[pack], rest));
        Brinewake.nativeIapRequestReturn();
    }

    private static void cancel(int pack) {
        Brinewake.y11(2, pack);
        Brinewake.nativeIapRequestReturn();
    }

    /** With what has come since the last look. */
    private static int money() {
        long today = LocalDate.now().toEpochDay();
        long since = GameUtils.getNumWithKey("purseDay", (int) today);
        long money = GameUtils.getNumWithKey("purse", AT_FIRST) + EACH_DAY * Math.max(0, today - since);
        money = Math.min(money, MOST);
        GameUtils.saveNumWithKey("purse", (int) money);
        GameUtils.saveNumWithKey("purseDay", (int) today);
        return (int) money;
    }

    /** Two purchases within a minute have the same order, and the server counts each order once. */
    private static int nextNumber() {
        int number = GameUtils.getNumWithKey("orders", 0) + 1;
        GameUtils.saveNumWithKey("orders", number);
        return number;
    }

    private static String sentence(String key, int price, int rest) {
        return String.format(Locale.ROOT, Screen.text(key), price / 100.0, rest / 100.0, EACH_DAY / 100.0);
    }
}
